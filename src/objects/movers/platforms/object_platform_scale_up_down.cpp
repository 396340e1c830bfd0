/*
 * Runs two endless tasks side by side: IScale spreads and gathers the blocks, IMove drives the
 * body between two world places. UpdateBlocks puts the blocks at their spread-out places; Started
 * reads those, and Spread scales them together with the box. The tasks share the first delay and
 * the pause, so they keep in step only while m_scaleTime equals m_moveTime.
 */
#include "objects/movers/platforms/object_platform_scale_up_down.h"

COMPONENT(ObjectPlatformScaleUpDown, Component) {
  FIELDS(m_quantity, m_firstScaleUp, m_firstScaleDelay, m_scaleDuration, m_scaleTime, m_moveTime, m_blockContainer,
         m_blockPrefab, m_rigibody, m_box, blocks, endPosition);
  METHODS(UpdateBlocks);
}

// They lie to the right and to the left of the first one in turn.
void ObjectPlatformScaleUpDown::UpdateBlocks() {
  blocks.clear();
  for (int i = 0; i < m_quantity; ++i) {
    Object* block = blocks.emplace_back(Instantiate(m_blockPrefab.Shared(), m_blockContainer));
    // For i from 0 to 4 this gives 0, 1, -1, 2 and -2.
    block->SetLocalPosition(Vec2{static_cast<float>(i % 2 ? i / 2 + 1 : -i / 2), 0});
    if (auto* look = block->Get<Look>()) look->order = m_quantity - i;
  }
}

void ObjectPlatformScaleUpDown::Created() {
  m_worldNodes[0] = object->Position();
  m_worldNodes[1] = object->ToWorld(endPosition);
}

void ObjectPlatformScaleUpDown::Started() {
  // Before the places are read, so that blocks and m_blockOutPositions share their indices.
  std::erase_if(blocks, [](const auto& block) { return !block; });
  for (const auto& block : blocks) m_blockOutPositions.emplace_back(block->LocalPosition());
  // Takes the first shape at once, not only after the delay.
  Spread(m_firstScaleUp ? 1 : 0);
  Run(IScale(), Until::Destroyed);
  Run(IMove(), Until::Destroyed);
}

void ObjectPlatformScaleUpDown::Spread(float share) {
  for (std::size_t i = 0; i < blocks.size(); ++i)
    if (blocks[i]) blocks[i]->SetLocalPosition(m_blockOutPositions[i] * share);
  auto count = static_cast<float>(blocks.size());
  m_box->SetSize({Lerp(1.0f, count, share), 1});
  // An even row has one block more on the right: four cover -1.5 to 2.5, so the middle is at 0.5.
  if (blocks.size() % 2 == 0) m_box->SetOffset({share / 2, 0});
}

Task ObjectPlatformScaleUpDown::IScale() {
  co_await Seconds(m_firstScaleDelay);
  for (float share = m_firstScaleUp ? 1 : 0;; share = 1 - share) {
    Tween change = TweenValue(this, share, 1 - share, m_scaleTime, [this](float now) { Spread(now); });
    co_await change.Ease(Ease::Linear);
    co_await Seconds(m_scaleDuration);
  }
}

Task ObjectPlatformScaleUpDown::IMove() {
  co_await Seconds(m_firstScaleDelay);
  for (int target = 1;; target = 1 - target) {
    // Measured from where the object really is, so an error of the last move is not carried on.
    // The lower bound avoids dividing by zero.
    m_rigibody->SetVelocity((m_worldNodes[target] - object->Position()) / std::max(m_moveTime, kPhysicsStep));
    co_await Seconds(m_moveTime);
    // Otherwise it would drift on during the pause.
    m_rigibody->SetVelocity({});
    co_await Seconds(m_scaleDuration);
  }
}
