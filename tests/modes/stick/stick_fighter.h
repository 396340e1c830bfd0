/*
 * Sets up a stick-fight level with one fighter on a floor whose top is at y 0 and whose ledges are
 * at x -20 and 20. The constructor lets it settle, so that a test begins with it standing. Tests
 * steer through the input events and read speed, place and state back from the body and the
 * animator.
 */
#pragma once
// The fighter of the game on a floor, in a stick-fight level.
#include "core/game_controller.h"
#include "core/main_model.h"
#include "modes/stick/fighter/stick_hero.h"
#include "play/display/input_controller.h"
#include "support/game.h"

class StickFighterTest : public GameTest {
 protected:
  StickFighterTest() {
    MainModel::InitGameInfo(0, 0, PlayMode::StickFight);
    STGameController::Init();
    Ground({0, 0}, {40, 2}, level);
    fighter =
        Instantiate(Load<Template>("stick-fighter").Shared(), Vec3(0, 0.05f, 0), level)->Get<STPlayerController>();
    RunSeconds(0.3f);
  }

  void Hold(Event<>& action, float seconds) {
    // The action is raised anew before each physics step, like a key held down. The 0.001 keeps a
    // rounding rest from adding a step.
    for (float time = 0; time < seconds - 0.001f; time += kPhysicsStep) {
      action();
      Steps(1);
    }
  }
  void Place(Vec2 at) {
    fighter->object->SetPosition(at);
    fighter->m_physicBody->SetVelocity({});
    Steps(2);
  }
  // An answer to one press: did it jump?
  bool Jumps() {
    // Each call costs one step, which tests with exact times have to count in. The speed is
    // compared right after the press, so a jump must change it at once.
    Steps(1);
    float before = Speed().y;
    InputController::jumpAction();
    return Speed().y > before + 0.1f;
  }
  void Hurt() {
    fighter->m_animator->SetBool("IsHurt", true);
    fighter->m_animator->SetTrigger("Hurt");
  }
  Vec2 Speed() const { return fighter->m_physicBody->Velocity(); }
  Vec2 Position() const { return fighter->object->Position(); }
  std::string_view State() const { return fighter->m_animator->State(); }
  FigureView* Figure() const { return fighter->Get<STPlayerView>()->m_spine; }

  Object* level = NewObject("level");
  STPlayerController* fighter;
};
