/*
 * Redraws the row of key slots on each update of the key count. When the update brings a position,
 * it also shows the row and flies a key from there into the last filled slot. Listen() ties
 * OnUpdate() to the event, OnUpdate() hands over to Fly(), and the end of the flight starts the
 * delayed fade-out.
 */
#include "play/display/treasure_key_row.h"

#include "core/game_controller.h"
#include "play/display/game_play_scene.h"
#include "play/display/pickup_flights.h"

namespace {
constexpr float kRowFadeTime = 0.5f, kShownTime = 5;
}

void TreasureKeyRow::Listen() {
  GameController::updateTreasureKeyEvent.Listen(
      m_display,
      [this](int keys, std::optional<Vec3> position, int direction) { OnUpdate(keys, position, direction); });
}

void TreasureKeyRow::Hide() {
  KillTweens(m_display->m_objectTreasureKeys.Get());
  m_display->m_objectTreasureKeys->alpha = 0;
}

void TreasureKeyRow::FadeRow(float alpha, float delay) {
  // A fade-out still waiting from an earlier flight would otherwise hide the row that was just
  // shown again.
  KillTweens(m_display->m_objectTreasureKeys.Get());
  FadeTo(m_display->m_objectTreasureKeys, alpha, kRowFadeTime).Delay(delay);
}

Image TreasureKeyRow::Look(bool filled) const { return m_display->m_spriteKeys.at(filled ? 0 : 1); }

void TreasureKeyRow::OnUpdate(int keys, std::optional<Vec3> position, int direction) {
  m_flight.Complete();  // one key flies at a time
  ImageView* last = nullptr;
  int index = 0;
  for (Object* slot : m_display->m_objectTreasureKeys->object->Find("keys")->Children()) {
    auto* image = slot->Get<ImageView>();
    // With keys at 2, the slots 0 and 1 are filled and "last" ends on slot 1.
    bool filled = index++ < keys;
    image->image = Look(filled);
    if (filled) last = image;
  }
  if (!position) return;
  FadeRow(1);
  if (last) Fly(last, *position, direction);
}

void TreasureKeyRow::Fly(ImageView* slot, const Vec3& from, int direction) {
  // The slot looks empty again until the flying key reaches it.
  slot->image = Look(false);
  Object* key = m_display->m_objectTreasureKeys->object->Find("key-temp");
  auto* look = key->Get<ImageView>();
  key->SetActive(true);
  key->SetPosition(OnDisplay(from));
  key->SetLocalScale(0);
  look->color.a = 1;
  Sequence way(key);
  way.Append(ScaleTo(key, 1, 0.1f));
  way.Append(SwingTo(key, slot->object->Position(), direction).OnComplete([this, slot] { slot->image = Look(true); }));
  way.Append(ScaleTo(key, 2, kRowFadeTime)).Join(FadeTo(look, 0, kRowFadeTime));
  m_flight = way.OnComplete([this, key] {
    key->SetActive(false);
    FadeRow(0, kShownTime);
  });
}
