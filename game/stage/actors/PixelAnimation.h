#pragma once

#include <string>

class Animation;

// Animations of pixel art. A pattern is the path of the frames with their number, from 1, left open.

// An animation of a given number of frames; those that are missing are skipped.
Animation* pixelAnimation(const std::string& pattern, float secondsPerFrame = 0.1f, int frames = 4);
// An animation of as many frames as there are; null when there is none.
Animation* pixelAnimationOfAll(const std::string& pattern, float secondsPerFrame);

// A motion of the hero has four beats. Its frames share them, so that eight frames take as long as four.
// Null without frames.
Animation* getMotionDefault(const std::string& pattern, float secondsPerBeat);
void setBeat(Animation& motion, float seconds);
