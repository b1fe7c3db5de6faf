import { useState } from 'react';

const COLORS = ['#E8EAED', '#EDE8EA', '#E8EBEA', '#F0EEEB'];

/** What stands in the place of a picture that is still on its way: one of a few light greys. */
export const usePlaceholderColor = () => useState(() => COLORS[Math.floor(Math.random() * COLORS.length)]!)[0];
