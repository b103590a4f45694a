#pragma once

// Whether the player is logged in. One who isn't is told so.
bool checkLogin();
