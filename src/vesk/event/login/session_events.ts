/** The user wants to use a feature that needs an account. */
export class GoLoginEvent {}

/** Fired after a login, and when the app starts with a stored user. */
export class LoginSuccessEvent {}

/** The user has been logged out: in the settings, at the start of the app, or before another login. */
export class LoginOutEvent {}

/** The server refuses the login because the account has expired. */
export class BeOverdueEvent {
  constructor(readonly message: string) {}
}
