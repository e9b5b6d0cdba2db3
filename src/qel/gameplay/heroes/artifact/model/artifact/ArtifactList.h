#pragma once

#include <string_view>
#include <vector>

#include "foundation/Value.h"

class BasisArtifact;

// An artifact for each record of "ArtifactMain", sealed until the server says more.
class ArtifactList : public Object {
 public:
  ArtifactList();
  ~ArtifactList() override;

  // All are sealed again.
  void reset();
  // Artifact id to its block; ids that the table lacks are left out.
  void synchronize(const Value& data);

  // By their `Index`.
  const std::vector<Ref<BasisArtifact>>& getList() const { return _list; }
  BasisArtifact* getArtifactById(std::string_view id) const;

 private:
  std::vector<Ref<BasisArtifact>> _list;
};
