/** Somebody wants to do what takes a signed-in user. */
export class GoLoginEvent {}

/** A user is signed in: after a sign-in, and when the app starts with a stored user. */
export class LoginSuccessEvent {}

/** The user has signed out in the settings. */
export class LoginOutEvent {}

/** The server refuses the sign-in of an account that has run out. */
export class BeOverdueEvent {
  constructor(readonly message: string) {}
}
