#pragma once

class MenuItem;

// Lets an arrow beside a count click again and again while it is held: first after a fifth of a second, then
// sooner each time, and from the eleventh time on in every frame.
void repeatWhileHeld(MenuItem* button);
