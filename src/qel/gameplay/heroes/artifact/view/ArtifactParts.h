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

// A popup or screen that takes an artifact by its id.
Value nameArtifact(std::string_view artifactId);

// Her portrait of the stage in place of what the spot holds, standing on it. Nothing when she has none.
Node* showPortrait(Node* spot, const BasisArtifact& artifact);
// The garden as it blooms in that stage, over the whole window.
void showGarden(Image* garden, int stage);
// Her head, as wide as asked, in the middle of the place.
void showHead(Node* place, std::string_view heroId, float width);
std::string getHeroineName(const BasisArtifact& artifact);
std::string getPhaseName(const BasisArtifact& artifact);

// A row for each group, with a tick or a lock, around the middle of the place.
void showConditions(Node* place, const ArtifactConditions& conditions);

// "Attackers", for a target of effects.
std::string getRangeText(std::string_view range);
// "All heroes: Attack +30", of a record of "SkillAttrEffect" and of one of "Skill".
std::string describeEffect(std::string_view effectId, int level = 1);
std::string describeSkill(std::string_view skillId, int level = 1);

// What the icons of both kinds of points take.
Value describePointIcon(const BasisArtifact& artifact, const BasisArtifactPoint& point);

// A kid's head in a frame, as large as an icon.
Ref<Node> createKidHead(std::string_view appearanceId);
// Fills the place's "txt_points" and "txt_next", and calls back when the next point has come.
void showPoints(Node* place, const RecoveringPoints& points, Callback<void()> onNext);

// `ui::ask` for what costs diamonds: the question takes their "${num}", and a yes without them leads to more.
void askToPay(Injectable& screen, const char* titleKey, const char* questionKey, int64_t diamonds,
              Callback<void()> pay);

// At that place of the parent, which it leaves when it has played.
Clip* playOnce(Node* parent, std::string_view name, Vec2 position = {});
// It plays only when it is told to, and then once.
void restAtEnd(Clip* clip, bool hides);

}  // namespace ArtifactParts
