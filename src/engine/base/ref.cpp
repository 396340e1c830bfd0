/*
 * Keeps the shared life record that weak handles consult, made on first demand and marked as its
 * target goes.
 */
#include "engine/base/ref.h"

Tracked::~Tracked() {
  if (!m_life) return;
  m_life->wanted = false;
  m_life->standing = false;
}

void Tracked::Doom() {
  m_doomed = true;
  if (m_life) m_life->wanted = false;
}

const std::shared_ptr<Life>& Tracked::LifeOf() const {
  static std::uint64_t lastSerial = 0;
  if (!m_life) m_life = std::make_shared<Life>(Life{++lastSerial, !m_doomed});
  return m_life;
}
