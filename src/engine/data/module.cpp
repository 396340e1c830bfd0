#include "engine/app/modules.h"

namespace DataModule {
void Start(const std::string&, const std::string&) {}
void Stop() {}
void DeliverAnswers() {}
}  // namespace DataModule
