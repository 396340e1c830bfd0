/*
 * Opens, polls and closes the data services; closing stops web work first, then closes the store
 * and the catalogue in reverse order of opening.
 */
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
  Store::Close();
  Catalogue::Close();
}

void DeliverAnswers() {
  Store::Advance();
  Catalogue::Advance();
  Web::Advance();
}
}  // namespace DataModule
