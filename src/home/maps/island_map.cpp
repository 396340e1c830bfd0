/*
 * Lays out a map of islands, moves the heroes over it and shows how the last level went. Open
 * rebuilds everything from a count of islands and sets the heroes on one of them; Close stops the
 * tasks and empties the map again. The heroes are children of the island they stand on, so they
 * are taken off before islands are destroyed. The owner of the map calls ChooseLevel first and
 * PlayLevel afterwards, and both leave flags that last until the next Open.
 */
#include "home/maps/island_map.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/sound_manager.h"
#include "home/coin_shower.h"

COMPONENT(MapIsland, Component) { FIELDS(m_icon, m_flag, m_text, m_animator); }
COMPONENT(IslandMap, Component) {
  FIELDS(m_background, m_scenery, m_islandContainer, m_trail, m_winObject, m_failObject, m_playButton, m_retryButton,
         m_backButton, m_heroes);
  FIELDS(m_coins, m_islandPrefab, m_audioVictory, m_audioFail, ballJumpHeight, ballJumpTime, easeMode);
}

void MapIsland::Number(int index, int saved) {
  m_text->text = std::to_string(index + 1);
  ActivateFlag(index == saved);
}

// Odd rows run backwards, so the way turns at the edge instead of jumping across. With 7 islands
// there are 2 rows: island 4 lies at (0.9, 0.2), island 5 right above it at (0.9, 0.7), and island
// 6 at (0.7, 0.8).
Vec2 IslandPlace(int index, int count) {
  constexpr int kInRow = 5;
  const int rows = std::max(1, (count + kInRow - 1) / kInRow), row = index / kInRow;
  const float height = rows == 1 ? 0.15f : 0.05f;  // a single row has the room, and needs it on narrow screens
  const int column = row % 2 == 0 ? index % kInRow : kInRow - 1 - index % kInRow;
  const float wave = column % 2 == 0 ? -height : height;
  return {(column + 0.5f) / kInRow, (row + 0.5f) / rows + wave};
}

// --- Opening and closing ---

void IslandMap::Open(int islands, int heroAt) {
  StopTasks();
  TakeHeroesOff();
  object->SetActive(true);
  if (!m_scenery.empty()) m_background->image = Load<Texture>(m_scenery);
  m_winObject->SetActive(false);
  m_failObject->SetActive(false);
  m_retryButton->object->SetActive(false);
  ShowPlayButton(true);
  m_levelChosen = m_left = false;
  BuildIslands(islands);
  // Without islands Last() is -1; the inner max keeps the upper bound of clamp from falling below
  // the lower one.
  m_ballPosIndex = std::clamp(heroAt, 0, std::max(Last(), 0));
  if (m_islands.empty()) return;
  for (const MapHero& hero : m_heroes)
    if (Object* anchor = m_islands[m_ballPosIndex]->object->Find(hero.anchor)) {
      hero.figure->object->SetParent(anchor, Keep::Local);
      hero.figure->object->SetLocalPosition(Vec2());
    }
}

void IslandMap::Close() {
  StopTasks();
  TakeHeroesOff();  // or they would go with the island they stand on
  BuildIslands(0);
  m_background->image = {};
  object->SetActive(false);
  MainController::ToggleMainPanel(true);
}

void IslandMap::TakeHeroesOff() {
  for (const MapHero& hero : m_heroes) {
    // A jump still under way would go on moving the hero below its new parent.
    KillTweens(hero.figure->object);
    hero.figure->object->SetParent(object, Keep::Local);  // not the scale of an island that is just pressed
  }
}

void IslandMap::BuildIslands(int count) {
  constexpr int kDots = 6;  // from island to island
  for (const Ref<MapIsland>& island : m_islands) Destroy(island->object);
  m_islands.clear();
  auto marks = m_trail->Children();
  // Starts at 1 because the first child is the dot that is copied below; it has to outlive each
  // rebuild.
  for (std::size_t i = 1; i < marks.size(); ++i) Destroy(marks[i]);

  for (int i = 0; i < count; ++i) {
    Object* island = Instantiate(m_islandPrefab.Shared(), m_islandContainer);
    island->Get<Rect>()->SetAnchor(IslandPlace(i, count));
    m_islands.push_back(island->Get<MapIsland>());
    // Five dots, at 1/6 to 5/6 of the way from the island before; the first island has none before
    // it.
    for (int dot = 1; i > 0 && dot < kDots; ++dot) {
      Object* mark = Copy(marks.front(), m_trail);
      mark->SetActive(true);
      mark->Get<Rect>()->SetAnchor(Lerp(IslandPlace(i - 1, count), IslandPlace(i, count), float(dot) / kDots));
    }
  }
}

void IslandMap::Dress(const std::string& skin) {
  for (const MapHero& hero : m_heroes) GameExtension::SetSkin(hero.figure, skin);
}

// The first call of a visit takes the choice and returns true. On a hidden map the flag isn't even
// touched, since && stops before the exchange.
bool IslandMap::ChooseLevel() { return object->ActiveInHierarchy() && !std::exchange(m_levelChosen, true); }

void IslandMap::PlayLevel(int world, int level, PlayMode mode) {
  m_left = true;
  MainController::PlayGame(world, level, mode, true, false);
}

// --- The last level's outcome ---

void IslandMap::ShowOutcome(bool won, int coins) {
  (won ? m_winObject : m_failObject)->SetActive(true);
  SoundManager::PlaySound(object->id, won ? m_audioVictory : m_audioFail);
  m_coins->CreateCompleteCoin(coins);
}

// --- Hopping ---

Task IslandMap::IHop(int island) {
  if (island < 0 || island > Last() || island == m_ballPosIndex) co_return;
  m_islands[m_ballPosIndex]->Bounce();
  co_await IHopTo(m_islands[island]->object);
  // Set only after the landing, so a hop that is cut short leaves the old index.
  m_ballPosIndex = island;
}

Task IslandMap::IHopTo(Ref<Object> place) {
  ShowPlayButton(false);
  Tween jump;
  for (const MapHero& hero : m_heroes) {
    Object* anchor = place->Find(hero.anchor);
    if (!anchor) continue;
    hero.figure->object->SetParent(anchor);
    jump = LocalJumpTo(hero.figure->object, Vec3(), ballJumpHeight, 1, ballJumpTime).Ease(easeMode).Delay(hero.delay);
    if (!hero.figure->HasClip("jump_view")) continue;
    hero.figure->Play("jump_view", false);
    hero.figure->Queue(0, "idle", true);
  }
  // Waits for the last hero in the list that found an anchor. With jumps of 2 s and delays of 0
  // and 0.2, that is 2.2 s; in the opposite order the task would end while one is still in the
  // air.
  if (jump) co_await jump;
}
