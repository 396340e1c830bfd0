/*
 * Chests and keys check at the start whether they belong in this level, and write the find into
 * the level's result when taken. The shared Started refreshes the claimed list and looks up the
 * level's row in m_treasure, which the key's Collect reads again later.
 */
#include "objects/pickups/object_pre_treasure.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_model.h"

COMPONENT(ObjectPreTreasure, BurstingPickup) {}
COMPONENT(ObjectPreTreasureChest, ObjectPreTreasure) { FIELDS(m_skin, m_spine); }
COMPONENT(ObjectPreTreasureKey, ObjectPreTreasure) { FIELDS(m_type, m_spriteRenderer, m_sprites); }

void ObjectPreTreasure::Started() {
  // Without a running game the object stays, with m_treasure still null.
  if (!MainModel::gameInfo || !MainModel::levelResult) return;
  const auto& claimed = MainModel::preTreasureClaimed = ConfigLoader::instance->LoadPreTreasureClaimed();
  m_treasure = ConfigLoader::instance->GetTreasure(MainModel::levelResult->fakeLevelIndex);
  // The row is tested first, since a level without one has no ID to look for.
  const bool opens = m_treasure && std::ranges::find(claimed, m_treasure->preTreasureID) == claimed.end();
  if (!opens || MainModel::gameInfo->playMode == PlayMode::DailyChallenge) Destroy(object);
}

// --- The chest ---

void ObjectPreTreasureChest::Created() { m_spine->SetSkin(std::to_string(m_skin)); }

void ObjectPreTreasureChest::Collect() {
  if (MainModel::levelResult) MainModel::levelResult->preTreasureChest = MainModel::gameInfo->FakeLevel();
  MainModel::SaveAllInfo();
  GameController::CollectPreTreasureChest(m_skin, object->Position());
}

// --- The key ---

void ObjectPreTreasureKey::Created() {
  // Types count from 1, so type 2 shows m_sprites[1]. One out of range keeps the image already
  // set.
  if (m_type >= 1 && m_type <= std::ssize(m_sprites)) m_spriteRenderer->image = m_sprites[m_type - 1];
}

// It counts only when its chest was found before; else it is there again the next time.
void ObjectPreTreasureKey::Collect() {
  if (MainModel::levelResult && m_treasure && m_treasure->fakeLevelIndexChest == MainModel::availablePreTreasureLevel)
    MainModel::levelResult->preTreasureKey = MainModel::gameInfo->FakeLevel();
  // Called even when the key wasn't counted above.
  GameController::CollectPreTreasureKey(m_type, object->Position());
}
