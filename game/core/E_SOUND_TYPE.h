#pragma once

// Who may be heard: the horse race takes over the music and hands it back.
enum class E_SOUND_TYPE { GAME = 1, RACE = 2 };
