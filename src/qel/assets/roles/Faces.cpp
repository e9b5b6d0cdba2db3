#include "qel/assets/roles/Faces.h"

#include "engine/files/Files.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"

std::string getFacePicture(std::string_view modelId, std::string_view face) {
  const std::string own = RoleFactory::createRolePicPath(modelId, RolePicType::kPortrait);
  if (own.empty() || face.empty()) return own;
  const std::string faced = StringFormat("{}_{}.png", own.substr(0, own.rfind('.')), face);
  return Files::exists(own) && !Files::exists(faced) ? own : faced;
}
