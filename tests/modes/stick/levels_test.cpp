// The stick fighter's levels can be won. Their plans lie beside this file, in levels/. A plan tells what the fighter
// does, one after the other:
//
//   go 12        runs past 12, and cuts down what stands in the way
//   rush 12      the same without a look at the monsters
//   stop 14      comes to rest there
//   hop 18       jumps at once, and lands there
//   leap 24      the same with a second jump at the height of the first
//   over 24      the same, but straight up at first
//   soar 40      two jumps, and a dash from the top
//   dash 30      dashes towards it, and runs on until there
//   left 12      climbs the wall to the left, until it stands at least that high
//   right 12     the wall to the right
//   strike 20    one blow towards it
//   slay 9       fights until no monster is that near
//   wait 2       seconds
//   lift 20      until a platform comes there
//   sink 4       until the nearest platform is that low
//   ride 24      until it has carried the fighter there
//   up 1         that many jumps on a platform that moves
//   rise 8       until it has carried the fighter that high
//
// With WAYS=FOLDER the way is written there.
#include <sstream>

#include "core/main_model.h"
#include "modes/stick/enemies/st_monster_ground_boom.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "modes/stick/objects/st_cracking_box.h"
#include "modes/stick/objects/st_moving_platform.h"
#include "objects/flow/doors/object_door.h"
#include "objects/flow/doors/object_door_key.h"
#include "objects/flow/doors/object_home.h"
#include "support/level_play.h"

namespace {
const std::filesystem::path kPlans = std::filesystem::path(__FILE__).parent_path() / "levels";
}  // namespace

class StickFightLevel : public LevelPlay, public testing::WithParamInterface<std::string> {
 protected:
  void PlayPlan() {
    GameController::finishEvent.Listen(m_watch.Get(), [this](Vec2, Vec2) { m_atDoor = true; });
    std::ifstream file(kPlans / (GetParam() + ".txt"));
    int number = 0;
    for (std::string line; std::getline(file, line) && !HasFailure();) {
      ++number;
      std::istringstream words(line.substr(0, line.find('#')));
      float to = 0;
      for (std::string verb; !HasFailure() && words >> verb >> to;)
        EXPECT_TRUE(Do(verb, to) || m_atDoor)
            << "line " << number << ": " << verb << " " << to << ", at " << Place().x << ", " << Place().y;
    }
  }
  bool AtDoor() const { return m_atDoor; }

 private:
  bool Do(const std::string& verb, float to) {
    auto near = [=, this] { return std::abs(Place().x - to) < 0.25f; };
    auto idle = [] { return Keys{}; };
    if (verb == "go") return Run(to, true);
    if (verb == "rush") return Run(to, false);
    if (verb == "stop")
      return Play([=, this] { return Keys{Toward(to)}; }, [=, this] { return near() && Grounded(); }, kPatience);
    if (verb == "hop" || verb == "leap" || verb == "over") return JumpTo(to, verb != "hop", verb == "over");
    if (verb == "dash")
      return Face(to) && Play([] { return Keys{.dash = true}; }, [this] { return Fighter().m_dashing(); }, 1) &&
             Run(to, false);
    if (verb == "soar") return Soar(to);
    if (verb == "left" || verb == "right") return Climb(verb == "left" ? -1 : 1, to);
    if (verb == "strike") return StrikeTowards(to);
    if (verb == "slay") return Play([=, this] { return Fight(to); }, [=, this] { return !Nearest(to); }, 30);
    if (verb == "lift")
      return Play(
          idle, [=] { return PlatformAt<STMovingPlatform>(to); }, kPatience);
    if (verb == "up") return JumpOnLift(static_cast<int>(to));
    if (verb == "sink")
      return Play(
          idle, [=, this] { return NearestLift()->object->Position().y < to; }, kPatience);
    if (verb == "ride") return Play(idle, near, kPatience);
    if (verb == "rise")
      return Play(
          idle, [=, this] { return Place().y > to; }, kPatience);
    if (verb == "wait") {
      Play(
          idle, [this] { return m_atDoor; }, to);
      return true;
    }
    return false;
  }

  bool Run(float to, bool fights) {
    const int way = Toward(to, 0);
    auto player = [=, this] { return fights && Nearest(kReach) ? Fight(kReach) : Keys{way}; };
    return Play(
        player, [=, this] { return m_atDoor || (Place().x - to) * static_cast<float>(way) >= 0; }, kPatience);
  }

  bool JumpTo(float to, bool twice, bool upFirst) {
    const float from = Place().x;
    auto rises = [this] { return Speed().y > 8; };
    auto steer = [=, this](bool jump) { return Keys{Toward(upFirst ? from : to), jump}; };
    if (!Play([=] { return steer(true); }, rises, 1)) return false;
    if (twice && !(Play([=] { return steer(false); }, [this] { return Speed().y < 1; }, 1) &&
                   Play([=] { return steer(true); }, rises, 1)))
      return false;
    Play([=] { return steer(false); }, [this] { return Speed().y < 1; }, 2);
    return Play([=, this] { return Keys{Toward(to)}; }, [this] { return Grounded(); }, 4) &&
           std::abs(Place().x - to) < 2;
  }

  bool Soar(float to) {
    const int way = Toward(to, 0);
    auto jump = [=, this] {
      return Play(
                 [=] {
                   return Keys{way, true};
                 },
                 [this] { return Speed().y > 8; }, 1) &&
             Play([=] { return Keys{way}; }, [this] { return Speed().y < 1; }, 1);
    };
    return jump() && jump() &&
           Play([=] { return Keys{.direction = way, .dash = true}; }, [this] { return Fighter().m_dashing(); }, 1) &&
           Play([=, this] { return Keys{Toward(to)}; }, [this] { return Grounded(); }, 4);
  }

  bool JumpOnLift(int times) {
    auto steer = [this](bool jump) { return Keys{Toward(NearestLift()->object->Position().x), jump}; };
    for (; times > 0; --times)
      if (!Play([=] { return steer(true); }, [this] { return Speed().y > 8; }, 1) ||
          !Play([=] { return steer(false); }, [this] { return Speed().y < 1; }, 2) ||
          !Play([=] { return steer(false); }, [this] { return Grounded(); }, 3))
        return false;
    return true;
  }

  // Along the wall from one jump to the next, and over its edge.
  bool Climb(int side, float height) {
    bool pressed = false;
    auto player = [=, this]() mutable {
      pressed = !pressed && (Fighter().m_isWall() || Grounded());
      return Keys{side, pressed};
    };
    return Play(
        player, [=, this] { return Place().y > height && Grounded(); }, kPatience);
  }

  bool Face(float to) {
    const int way = Toward(to, 0);
    return Play([=] { return Keys{way}; }, [=, this] { return Fighter().m_faceDirection() == way; }, 1);
  }
  bool StrikeTowards(float to) {
    return Face(to) && Play([] { return Keys{.fight = true}; }, [this] { return Fighter().m_fighting(); }, 1) &&
           Play([] { return Keys{}; }, [this] { return !Fighter().m_fighting(); }, 2);
  }

  // Up to the nearest monster, and blow after blow.
  Keys Fight(float reach) {
    auto* target = Nearest(reach);
    if (!target) return {};
    const Vec2 way = Vec2(target->CenterPosition()) - Place() - kChest;
    const int side = way.x > 0 ? 1 : -1;
    const bool press = ++m_beat % 6 == 0;
    Keys keys;
    if (std::abs(way.x) > 1.5f || Fighter().m_faceDirection() != side) keys.direction = side;
    keys.fight = press && std::abs(way.x) < 2.2f && std::abs(way.y) < 1.6f;
    keys.jump = way.y > 1.2f && std::abs(way.x) < 3 && m_beat % 20 < 4;
    return keys;
  }
  // Of the monsters, and the crates that bar the way; a bomb's fuse is nobody's business.
  STObjectInteractive* Nearest(float reach) const {
    STObjectInteractive* nearest = nullptr;
    for (auto* target : FindAll<STObjectInteractive>()) {
      const Vec2 way = Vec2(target->CenterPosition()) - Place() - kChest;
      auto* monster = target->Get<STObjectMonster>();
      const bool fights = monster && monster->startBehaviour && !target->Get<STMonsterGroundBoom>();
      const bool bars = target->Get<STCrackingBox>() && std::abs(way.x) < 2 && std::abs(way.y) < 1;
      if (!(fights || bars) || target->IsDead() || way.Length() > reach || std::abs(way.y) > kHigh) continue;
      nearest = target;
      reach = way.Length();
    }
    return nearest;
  }

  STMovingPlatform* NearestLift() const {
    auto lifts = FindAll<STMovingPlatform>();
    return *std::ranges::min_element(
        lifts, {}, [this](auto* platform) { return Distance(Vec2(platform->object->Position()), Place()); });
  }
  STPlayerController& Fighter() const { return *ball->Get<STPlayerController>(); }
  // Its feet are also at ground that they pass from below.
  bool Grounded() const {
    return Fighter().m_isGround() && std::abs(Speed().y) < 1 && !Fighter().m_physicBody->Contacts().empty();
  }
  Vec2 Place() const { return ball ? Vec2(ball->Position()) : Vec2(); }
  Vec2 Speed() const { return Fighter().m_physicBody->Velocity(); }

  static constexpr float kPatience = 12, kReach = 4, kHigh = 4;
  static constexpr Vec2 kChest{0, 0.8f};
  bool m_atDoor = false;
  int m_beat = 0;
};

TEST_P(StickFightLevel, CanBeWon) {
  Open(GetParam());
  PlayPlan();
  EXPECT_TRUE(AtDoor());
  EXPECT_EQ(MainModel::levelResult->point, 3);
  EXPECT_EQ(LogCount(LogLevel::Error), 0) << TakeLog();
  if (kWays) WriteScript();
}

INSTANTIATE_TEST_SUITE_P(StickFight, StickFightLevel, testing::ValuesIn(LevelsPlannedIn(kPlans)),
                         [](auto& info) { return Replaced(info.param, "-", ""); });

// Who holds on to walls climbs whatever he can hold on to.
class StickFightWalls : public LevelPlay, public testing::WithParamInterface<std::string> {
 protected:
  float ClimbFrom(Vec2 place, int direction) {
    ball->SetPosition(place);
    ball->Get<Body>()->SetVelocity({});
    int frame = 0;
    auto player = [&] {
      STGameModel::immunity = true;
      return Keys{direction, ++frame % 12 < 6};
    };
    Play(
        player, [this] { return !ball; }, 8);
    return ball ? ball->Position().x : place.x + 100 * static_cast<float>(direction);
  }
  template <class Door>
  void TryDoors() {
    for (auto* door : FindAll<Door>()) {
      const Vec2 place = door->object->Position();
      if constexpr (std::is_same_v<Door, ObjectDoor>)
        if (door->m_openFirst) continue;
      EXPECT_LT(ClimbFrom(place + Vec2{-1.6f, 0.1f}, 1), place.x) << "the door at " << place.x;
    }
  }
};

TEST_P(StickFightWalls, StopHimAtClosedDoorsAndAtBothEnds) {
  Open(GetParam());
  const Vec2 start = ball->Position();
  const Vec2 end = Vec2(FindFirst<ObjectHome>()->object->Position()) + Vec2{3, 0.1f};
  TryDoors<ObjectDoor>();
  TryDoors<ObjectDoorKey>();
  EXPECT_GT(ClimbFrom(start, -1), start.x - 7);
  EXPECT_LT(ClimbFrom(end, 1), end.x + 10);
}

INSTANTIATE_TEST_SUITE_P(StickFight, StickFightWalls,
                         testing::Values("stick-2", "stick-3", "stick-4", "stick-5", "stick-6", "stick-7", "stick-8",
                                         "stick-9", "stick-10_bossInk"),
                         [](auto& info) { return Replaced(info.param, "-", ""); });
