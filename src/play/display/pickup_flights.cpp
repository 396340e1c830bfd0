/*
 * Answers GameController's pickup events by flying an item over the display to its counter, which
 * mostly changes only when the item lands. Named items are single objects, used again for each
 * flight, with m_flights holding the running one. Event currency and coins fly as copies that are
 * destroyed at the end. The revival heart goes the other way, from the avatar to the save point,
 * and the ball revives when it gets there.
 */
#include "play/display/pickup_flights.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/main_model.h"
#include "play/display/game_play_scene.h"

namespace {
constexpr int kMostCoins = 10;
constexpr float kBend = 100;  // how far an arc swings out
constexpr float kFlightTime = 0.8f, kFadeTime = 0.5f;
}  // namespace

Tween SwingTo(Object* item, const Vec3& target, int side, float seconds) {
  Vec3 start = item->LocalPosition();
  // The middle point lies 100 to the side and 100 up from the start: from (0, 0) with side -1 the
  // arc passes (-100, 100). The target is turned into the parent's coordinates, as the path is a
  // local one.
  Vec3 path[] = {start, start + Vec3(side * kBend, kBend, 0), item->Parent()->ToLocal(target)};
  return LocalFollowPath(item, path, seconds, PathKind::CatmullRom).Ease(Ease::InCubic);
}

void PickupFlights::Listen() {
  using Game = GameController;
  Game::updateHeartEvent.Listen(m_display, [this](int hearts, std::optional<Vec3> position) {
    if (position) FlyToAvatar("item-heart", *position, {}, [this, hearts] { m_display->ShowHearts(hearts); });
  });
  Game::updateLuckySpinToken.Listen(
      m_display, [this](Vec3 position) { FlyToAvatar("item-lucky-spin-token", position, kSpecial); });
  Game::updateAdsTokenEvent.Listen(m_display, [this](Vec3 position) {
    Object* counter = m_display->m_adsTokenText->object->Parent();
    FlyTo(counter, "item-ads-token", position, {}, [this] { m_display->ShowAdsTokens(); });
  });
  Game::updateEventCurrencyEvent.Listen(m_display, [this](Vec3 position) { OnEventCurrency(position); });
  Game::collectPreTreasureKeyEvent.Listen(m_display,
                                          [this](int skin, Vec3 position) { OnPreTreasureKey(skin, position); });
  Game::collectPreTreasureChestEvent.Listen(m_display,
                                            [this](int level, Vec3 position) { OnPreTreasureChest(level, position); });
  Game::updatePointEvent.Listen(m_display, [this](int remainPoint, std::optional<Vec3> position, int direction) {
    // Stars fill from the first slot: with maxPoint 3, two remaining give index 0 and none
    // remaining gives 2. maxPoint must be set before the event comes.
    int index = maxPoint - 1 - remainPoint;
    position ? FlyStar(index, *position, direction) : m_display->FillStar(index);
  });
  Game::getCoinAdsEvent.Listen(m_display, [this](int value, std::optional<Vec3> position) {
    // One rain at a time; a gift during it starts no second one. The value only sets the number of
    // coins shown: 3 gives three, 500 gives ten.
    if (value > 0 && position && !m_rain.Running())
      m_rain = m_display->Run(IRainCoins(std::min(value, kMostCoins), *position));
  });
  Game::buffHeartEvent.Listen(m_display, [this](Vec2 savePoint) { OnBuffHeart(savePoint); });
}

// The name may be a path to a child, as with "item-pre-treasure-key/icon".
Object* PickupFlights::Item(const std::string& name) const { return m_display->m_avatar->object->Parent()->Find(name); }

Tween PickupFlights::Fly(Object* item, const Vec3& from, Object* to, const Flight& flight) {
  auto* look = item->Get<CanvasGroup>();
  item->SetActive(true);
  item->SetPosition(OnDisplay(from));
  item->SetLocalScale(0);
  look->alpha = 1;
  // Taken once at the start, so the item doesn't follow a target that moves later.
  Vec2 target = item->Parent()->ToLocal(to->Position());
  Sequence way(item);
  // The steps run one after another, and only the last shrinks and fades together. A default
  // flight takes 0.1 + 0.8 + 0.5 = 1.4 seconds, a kSpecial one 0.5 + 0.5 + 0.8 + 0.5 = 2.3.
  way.Append(ScaleTo(item, 1, flight.appear).Ease(flight.ease));
  way.Append(LocalMoveTo(item, target, flight.time).Delay(flight.delay).Ease(Ease::InCubic));
  way.Append(ScaleTo(item, 0, kFadeTime)).Join(FadeTo(look, 0, kFadeTime));
  return way;
}

void PickupFlights::FlyToAvatar(const std::string& name, const Vec3& from, const Flight& flight,
                                std::function<void()> arrived) {
  FlyTo(m_display->m_avatar->object, name, from, flight, std::move(arrived));
}

void PickupFlights::FlyTo(Object* target, const std::string& name, const Vec3& from, const Flight& flight,
                          std::function<void()> arrived) {
  Object* item = Item(name);
  Tween& running = m_flights[name];
  // Has to come before Fly: both flights use the same object, and the end of the earlier one hides
  // it.
  running.Complete();
  running = Fly(item, from, target, flight);
  running.OnComplete([item, arrived = std::move(arrived)] {
    item->SetActive(false);
    if (arrived) arrived();
  });
}

void PickupFlights::FlyStar(int index, const Vec3& from, int direction) {
  auto slots = m_display->m_pointObject->Find("points")->Children();
  // An index without a slot flies no star and fills none.
  if (index < 0 || index >= std::ssize(slots)) return;
  Tween& running = m_flights["item-star"];
  running.Complete();
  Object* star = Item("item-star");
  star->SetActive(true);
  star->SetPosition(OnDisplay(from));
  star->SetLocalScale(2);
  // Lasts as long as SwingTo's default of 0.8 seconds, so the star has its normal size just as it
  // lands. Change both together.
  ScaleTo(star, 1, kFlightTime);
  running = SwingTo(star, slots[index]->Position(), direction);
  running.OnComplete([this, star, index] {
    m_display->FillStar(index);
    star->SetActive(false);
  });
}

// --- For treasures and events ---

void PickupFlights::OnEventCurrency(Vec3 from) {
  Object* counter = m_display->m_eventCurrencyText->object->Parent();
  auto* look = counter->Get<CanvasGroup>();
  // The fade-out of an earlier pickup may still be waiting and would hide the counter during this
  // flight.
  KillTweens(look);
  FadeTo(look, 1, 1);
  Object* model = Item("item-event-currency");
  Object* item = Copy(model, model->Parent());  // they lie close together
  Fly(item, from, counter, {.time = 1}).OnComplete([this, item, look] {
    // Reads the total on landing, so with several copies in the air each one shows the latest
    // amount.
    m_display->m_eventCurrencyText->text = std::to_string(MainModel::eventCurrency);
    Destroy(item);
    KillTweens(look);
    FadeTo(look, 0, 1).Delay(2);
  });
}

void PickupFlights::OnPreTreasureKey(int skin, Vec3 from) {
  const auto& looks = m_display->m_preTreasureKeySprites;
  // Skins count from 1 and the list from 0. With three looks, skin 1 takes index 0, and skin 5 is
  // held at 2.
  int index = std::clamp(skin - 1, 0, static_cast<int>(looks.size()) - 1);
  Item("item-pre-treasure-key/icon")->Get<ImageView>()->image = looks.at(index);
  FlyToAvatar("item-pre-treasure-key", from, kSpecial);
}

void PickupFlights::OnPreTreasureChest(int chestLevel, Vec3 from) {
  GameExtension::SetSkin(Item("item-pre-treasure-chest/icon")->Get<FigureView>(), std::to_string(chestLevel));
  FlyToAvatar("item-pre-treasure-chest", from, kSpecial);
}

// --- The heart that brings the ball back ---

void PickupFlights::OnBuffHeart(Vec2 savePoint) {
  // With a free life left the ball revives at once, without the heart's flight.
  if (MainModel::freeLiveIngame >= 1) {
    GameController::DoRevival();
    m_display->ShowHearts(MainModel::totalHeart);
  } else {
    m_display->Run(IRevival(savePoint));
  }
}

Task PickupFlights::IRevival(Vec2 savePoint) {
  co_await Seconds(1);
  // A heart just picked up may still be flying, and it is the same object.
  m_flights["item-heart"].Complete();
  Object* heart = Item("item-heart");
  auto* look = heart->Get<CanvasGroup>();
  heart->SetActive(true);
  heart->SetPosition(m_display->m_avatar->object->Position());
  heart->SetLocalScale(0);
  look->alpha = 0;
  ScaleTo(heart, 1, 0.5f);
  // The growth started above runs during this wait, so the heart is at full size before it sets
  // off.
  co_await FadeTo(look, 1, 0.5f);
  co_await MoveTo(heart, savePoint, kFlightTime).Ease(Ease::InCubic);
  heart->SetActive(false);
  GameController::DoRevival();
  m_display->ShowHearts(MainModel::totalHeart);
}

// --- Coins that an ad or a chest gave ---

Task PickupFlights::IRainCoins(int count, Vec3 from) {
  m_soundRainCoin = SoundManager::PlaySound(m_display->object->id, m_display->m_audioRainCoin, true);
  Object* model = Item("item-coin");
  // Half the holder's size, as the scatter goes both ways: a width of 200 gives offsets from -100
  // to 100.
  Vec2 spread = m_display->m_coinCompleteHolder->ActualSize() / 2;
  std::vector<Ref<Object>> coins;
  for (int i = 0; i < count; ++i) {
    Object* coin = Copy(model, model->Parent());
    coin->SetActive(true);
    coin->SetPosition(OnDisplay(from));
    coin->SetLocalScale(0.5f);
    Vec2 scatter{Random::Between(-spread.x, spread.x), Random::Between(-spread.y, spread.y)};
    LocalMoveTo(coin, Vec2(coin->LocalPosition()) + scatter, 0.1f);
    coins.emplace_back(coin);
    co_await Seconds(0.05f);
  }
  // Lets the last coin finish its scatter, because SwingTo starts its arc from where the coin is
  // when called.
  co_await Seconds(0.1f);
  m_soundRainCoin.Release();
  // The coins leave in the order they came. The task ends while the last are still in the air, so
  // a new rain may start by then; its coins are copies of their own.
  for (auto& coin : coins) {
    SendCoin(coin);
    co_await Seconds(0.1f);
  }
}

void PickupFlights::SendCoin(Object* coin) {
  SwingTo(coin, m_display->m_avatar->object->Position(), -1).OnComplete([this, coin] {
    SoundManager::PlaySound(m_display->object->id, m_display->m_audioCollectCoin);
    ScaleTo(coin, 3, kFadeTime);
    // Growth and fade take equally long, so the copy can go when the fade is done.
    FadeTo(coin->Get<CanvasGroup>(), 0, kFadeTime).OnComplete([coin] { Destroy(coin); });
  });
}
