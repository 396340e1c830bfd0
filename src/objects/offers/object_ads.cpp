/*
 * Pays out what a reward bubble holds, chosen by m_spriteType. The base class handles touch and
 * video, asks Offer which video to show, calls Taken at the moment of taking and Opened once the
 * bubble bursts. GiveReward does the paying, and the flying bubble overrides it to add the
 * teleport.
 */
#include "objects/offers/object_ads.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "core/running_level.h"
#include "objects/pickups/coin_gift.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(RewardBubble, OfferBubble) {
  FIELDS(m_spriteType, m_quantity, m_sprite, m_text, m_sprites, m_textCointEffect);
}
COMPONENT(ObjectAds, RewardBubble) {}
COMPONENT(ObjectAdsPath, RewardBubble) { FIELDS(m_path, m_virtualCam, m_vision, m_moveTime, m_destination); }
COMPONENT(ObjectAdsPathChild, Component) { FIELDS(m_parent); }

namespace {
// Wrapped to fit the table's plain function pointer; level and world are read when the report is
// made, not when the table is built.
void ReportBigForm() { TrackingManager::WatchAdsGameZazEror(MainModel::gameInfo->level, MainModel::gameInfo->world); }

struct Video {
  const char* placement;
  void (*report)();
};
// Indexed by the number of RewardBubble::Type, so a new type needs its row at the same place here.
constexpr Video kVideos[] = {
    // by type
    {"WATCH_AD_INGAME_LIVE", TrackingManager::WatchAdsGameLive},
    {"WATCH_AD_INGAME_COIN", TrackingManager::WatchAdsGameCoin},
    {"WATCH_AD_INGAME_MAGNET", TrackingManager::WatchAdsGameMagnet},
    {"WATCH_AD_INGAME_X4_SIZE", ReportBigForm},
    {"WATCH_AD_INGAME_COIN_TELEPORT", TrackingManager::WatchAdsIngameTeleport},
};
}  // namespace

void RewardBubble::Started() {
  OfferBubble::Started();
  UpdateSprite();
}

void RewardBubble::UpdateSprite() {
  auto type = static_cast<std::size_t>(m_spriteType);
  // A type without a picture in the list keeps the one already set.
  if (type < m_sprites.size()) m_sprite->image = m_sprites[type];
  UpdateText();
}

void RewardBubble::UpdateText() {
  // Hearts and coins show their number from 1 on, the others from 2 on: one heart reads "+1", one
  // magnet nothing. Coins are shown as units times kCoinsPerUnit.
  bool countsOne = m_spriteType == Type::Heart || m_spriteType == Type::Coin;
  int shown = m_spriteType == Type::Coin ? m_quantity * kCoinsPerUnit : m_quantity;
  m_text->text = m_quantity > (countsOne ? 0 : 1) ? fmt::format("+{}", shown) : "";
}

VideoOffer RewardBubble::Offer() const {
  const Video& video = kVideos[static_cast<std::size_t>(m_spriteType)];
  return {.placement = video.placement, .report = video.report};
}

// The player may leave before the bubble has burst.
void RewardBubble::Taken() {
  // Hearts are booked here, at the moment of taking; other rewards wait for GiveReward.
  if (m_spriteType == Type::Heart) MainModel::UpdateHeart(m_quantity);
}

void RewardBubble::Opened() {
  // Rewards need the bubble's position and components, so they come before Destroy.
  GiveReward();
  Destroy(object);
}

void RewardBubble::GiveReward() {
  switch (m_spriteType) {
    case Type::Heart:
      // Taken has already booked the hearts. This only announces the total, and adding them here
      // would count them twice.
      return GameController::updateHeartEvent(MainModel::totalHeart, object->Position());
    case Type::Coin:
      GiveCoins(object, m_quantity, m_textCointEffect);
      return GameController::UpdateCoinLeaderBoard(m_quantity);
    case Type::Magnet:
      return GameController::ActiveMagnet();
    case Type::ZazEror:
      if (auto* dropper = Get<ItemDropper>()) dropper->Drop(object->Position());
      return;
    // ObjectAdsPath handles a teleport before it gets here, as only it has a destination.
    case Type::Teleport:
      return;
  }
}

// The heroes of the red and blue mode want to know that it was one of these.
void ObjectAds::Touched(Collider* hero) {
  // Runs on contact, before any video is offered, so the hero hears of it even when no reward
  // follows.
  if (MainModel::gameInfo->playMode == PlayMode::RedBlue) Send(hero->object, "HitZazErorAds");
}

void ObjectAdsPath::GiveReward() {
  if (m_spriteType == Type::Teleport)
    GameController::Teleport(m_destination);
  else
    RewardBubble::GiveReward();
}
