#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"

class Image;

class Injectable;

// What the screens of the pageant, the fans clubs and the guide have in common.
namespace PageantLook {

inline constexpr float kMaskOpacity = 204;

std::string getModelId(const std::string& heroId);
std::string getHeroName(const std::string& heroId);
// Her large portrait in a picture of the layout, tinted when she has lost.
void showHeroine(Image* portrait, const std::string& heroId, int sideId, bool hasLost = false);
// "S1 Dawn Harbour"
std::string describeServer(const std::string& serverId, const std::string& serverName);

// With their sounds.
void openPopup(const Injectable& opener, std::string_view viewName, const Value& data);
void openScreen(const Injectable& opener, std::string_view viewName, const Value& data);

// It comes to its place from that far away.
void slideIn(Node* node, Vec2 from);
// Hearts fly apart from the node's origin.
void burstHearts(Node* place);

}  // namespace PageantLook
