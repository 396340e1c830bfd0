#pragma once
// A map over the home screen: islands on a winding way, heroes that hop along them, and the last level's outcome.
// It stands on the map's panel, so whatever runs on it ends when the panel is hidden.
#include <vector>

#include "core/types.h"
#include "engine/engine.h"

class CoinShower;

class MapIsland : public Component {
 public:
  Ref<ImageView> m_icon;
  Ref<Object> m_flag;  // on the island reached
  Ref<TextView> m_text;
  Ref<ClipPlayer> m_animator;

  void PlayAnim(const std::string& clip) { m_animator->Play(clip); }
  void Bounce() { PlayAnim("bounce"); }
  void ActivateFlag(bool toActive) { m_flag->SetActive(toActive); }

 protected:
  void Number(int index, int saved);  // and the flag
};

struct MapHero {
  Ref<FigureView> figure;
  std::string anchor = "body/ball-pos";  // its place below an island
  float delay = 0;                       // it jumps that much later
  RECORD(figure, anchor, delay)
};

// Where each island lies on its map, 0..1 from the bottom left: in rows of five, up and back again.
Vec2 IslandPlace(int index, int count);

class IslandMap : public Component {
 public:
  Ref<ImageView> m_background;
  std::string m_scenery;  // its picture, in memory only while the map is open
  Ref<Object> m_islandContainer;
  Ref<Object> m_trail;  // its first child is the dot that the way is made of
  Ref<Object> m_winObject, m_failObject;
  Ref<Button> m_playButton, m_retryButton, m_backButton;
  std::vector<MapHero> m_heroes;  // who lands last stands last
  TemplateAsset m_islandPrefab;
  Ref<CoinShower> m_coins;
  Sound m_audioVictory, m_audioFail;
  float ballJumpHeight = 10, ballJumpTime = 2;
  Ease easeMode = Ease::OutQuad;

  int m_ballPosIndex = 0;  // the island the heroes stand on

  void Open(int islands, int heroAt);
  void Close();
  void Dress(const std::string& skin);
  void ShowPlayButton(bool toShow) { m_playButton->object->SetActive(toShow); }
  void ShowOutcome(bool won, int coins);
  Task IHop(int island);  // to its end; an island that isn't there is skipped
  Task IHopTo(Ref<Object> place);

  int Last() const { return static_cast<int>(m_islands.size()) - 1; }
  template <class Island>
  Island& At(int index) const {
    return *As<Island>(m_islands.at(index).Get());
  }

  // Into a level: one visit starts one, and none once the map is closed.
  bool ChooseLevel();  // false when one is chosen already
  void PlayLevel(int world, int level, PlayMode mode);
  bool Left() const { return m_left; }  // the level is on its way: there is no way back any more

 private:
  void BuildIslands(int count);
  void TakeHeroesOff();

  std::vector<Ref<MapIsland>> m_islands;
  bool m_levelChosen = false, m_left = false;
};
