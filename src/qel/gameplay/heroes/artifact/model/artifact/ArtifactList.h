#pragma once

#include <string_view>
#include <vector>

#include "foundation/Value.h"

class BasisArtifact;

// The artifacts, one for each record of "ArtifactMain". An artifact is sealed until the server sends other data.
class ArtifactList : public Object {
 public:
  ArtifactList();
  ~ArtifactList() override;

  // Makes all artifacts anew, so that they are sealed. The list is empty before the first call.
  void reset();
  // Takes over the artifacts' data by id. Ids that the table lacks are ignored.
  void synchronize(const Value& data);

  // Returns the artifacts sorted by their `Index`.
  const std::vector<Ref<BasisArtifact>>& getList() const { return _list; }
  BasisArtifact* getArtifactById(std::string_view id) const;

 private:
  std::vector<Ref<BasisArtifact>> _list;
};
