/*
 * Builds an artifact for each table record, with the class that fits its type, and passes server
 * data on by id. `reset` has to come before `synchronize`, which skips ids that are not in the
 * list, and a later `reset` drops all that was synchronized.
 */
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactList.h"

#include "qel/gameplay/heroes/artifact/model/artifact/Artifact.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"

ArtifactList::ArtifactList() = default;
// Defined here because the header only declares `BasisArtifact`, whose full type is needed to
// release the list's elements.
ArtifactList::~ArtifactList() = default;

void ArtifactList::reset() {
  _list.clear();
  for (const auto& [id, config] : ConfigReader::getDataTable("ArtifactMain").entries())
    if (config["ArtiType"] == ArtifactType::kSorvane)
      _list.push_back(make<ArtifactSorvane>(id));
    else
      _list.push_back(make<Artifact>(id));
  std::ranges::stable_sort(_list, {}, [](const auto& artifact) { return artifact->getIndex(); });
}

void ArtifactList::synchronize(const Value& data) {
  for (const auto& [id, block] : data.entries())
    if (BasisArtifact* artifact = getArtifactById(id)) artifact->synchronize(block);
}

BasisArtifact* ArtifactList::getArtifactById(std::string_view id) const {
  const auto found = std::ranges::find_if(_list, [&](const auto& artifact) { return artifact->getId() == id; });
  return found == _list.end() ? nullptr : found->get();
}
