/*
 * Plays the common click sound under the id of the owner's object.
 */
#pragma once
#include "core/config/game_constant.h"
#include "core/sound_manager.h"

inline void PlayClick(const Component& owner) { SoundManager::PlaySound(owner.object->id, GameConstant::AUDIO_CLICK); }
