#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"

class Image;

class Injectable;

// Parts that the screens of the pageant, the fans clubs and the guide share.
namespace PageantLook {

inline constexpr float kMaskOpacity = 204;

std::string getModelId(const std::string& heroId);
std::string getHeroName(const std::string& heroId);
// Shows a heroine's large portrait in a picture of the layout. It is darkened if she has lost.
void showHeroine(Image* portrait, const std::string& heroId, int sideId, bool hasLost = false);
// Returns a server's name, such as "S1 Dawn Harbour".
std::string describeServer(const std::string& serverId, const std::string& serverName);

// The next two open a popup or a screen, with the sound of opening.
void openPopup(const Injectable& opener, std::string_view viewName, const Value& data);
void openScreen(const Injectable& opener, std::string_view viewName, const Value& data);

// Lets the node slide to its place from that offset.
void slideIn(Node* node, Vec2 from);
// Lets hearts fly apart from the node's origin.
void burstHearts(Node* place);

}  // namespace PageantLook
