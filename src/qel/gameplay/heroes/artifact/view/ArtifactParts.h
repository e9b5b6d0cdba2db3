#pragma once

#include <string>

#include "engine/Geometry.h"
#include "foundation/Value.h"

class BasisArtifact;
class BasisArtifactPoint;
class Clip;
class Image;
class Injectable;
class Node;
struct ArtifactConditions;
struct RecoveringPoints;

// Pieces that several of the heroines' screens show.
namespace ArtifactParts {

// Returns {`artifactId`}, the data of requests, popups and screens about one artifact.
Value nameArtifact(std::string_view artifactId);

// Puts the heroine's portrait of the present stage onto the spot, in place of what is there. Returns null if she has
// none.
Node* showPortrait(Node* spot, const BasisArtifact& artifact);
// Shows the garden as it blooms in that stage, over the whole window.
void showGarden(Image* garden, int stage);
// Puts the hero's head into the middle of the place, scaled to that width.
void showHead(Node* place, std::string_view heroId, float width);
std::string getHeroineName(const BasisArtifact& artifact);
std::string getPhaseName(const BasisArtifact& artifact);

// Fills the place with a row for each group of conditions, which has a tick or a lock.
void showConditions(Node* place, const ArtifactConditions& conditions);

// Returns the target of an effect in words, such as "Attackers".
std::string getRangeText(std::string_view range);
// Returns what a record of "SkillAttrEffect" gives, such as "All heroes: Attack +30".
std::string describeEffect(std::string_view effectId, int level = 1);
// Like `describeEffect`, but for a record of "Skill".
std::string describeSkill(std::string_view skillId, int level = 1);

// Returns the data that the icon of a point takes, for either kind of artifact.
Value describePointIcon(const BasisArtifact& artifact, const BasisArtifactPoint& point);

// Returns a kid's head in a frame, as large as an icon.
Ref<Node> createKidHead(std::string_view appearanceId);
// Writes how many of the points the player has, such as "3/10", into the place's "txt_points", and the time until the
// next one comes back into "txt_next". Calls `onNext` when it has come back.
void showPoints(Node* place, const RecoveringPoints& points, Callback<void()> onNext);

// Asks the player a question that has the price as "${num}", and calls `pay` if the answer is yes. If the player has
// too few diamonds, leads to more of them instead.
void askToPay(Injectable& screen, const char* titleKey, const char* questionKey, int64_t diamonds,
              Callback<void()> pay);

// Plays a clip at that position of the parent, and removes it at its end.
Clip* playOnce(Node* parent, std::string_view name, Vec2 position = {});
// Stops the clip, now and each time that it has played to its end. With `hides` it is also made invisible.
void restAtEnd(Clip* clip, bool hides);

}  // namespace ArtifactParts
