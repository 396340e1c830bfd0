/*
 * Frees a label from its pickup, shows it upright, and leaves two tweens to move it and clear it
 * away.
 */
#include "objects/pickups/rising_label.h"

void RaiseLabel(WorldText* label, std::string text, Object* parent, float height) {
  if (!label) return;
  Object* shown = label->object;
  label->text = std::move(text);
  shown->SetActive(true);
  shown->SetParent(parent);
  shown->SetLocalRotation(0);
  MoveYTo(shown, height, 0.5f);
  // The delay equals the rise time, so the fade starts at the top and the label is gone after one
  // second.
  FadeTo(label, 0, 0.5f).Delay(0.5f).OnComplete([shown] { Destroy(shown); });
}
