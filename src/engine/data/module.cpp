#include "engine/app/modules.h"
#include "engine/data/catalogue.h"
#include "engine/data/store.h"
#include "engine/data/web_worker.h"

namespace DataModule {
void Start(const std::string& assets, const std::string& saveFile) {
  Catalogue::Open(assets);
  Store::Open(saveFile);
}

void Stop() {
  Web::Stop();
  Store::Flush();
  Catalogue::Close();
}

void DeliverAnswers() {
  Catalogue::Advance();
  Web::Advance();
}
}  // namespace DataModule
