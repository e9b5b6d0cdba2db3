#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Callback.h"

// Brings in the sheets of pictures that a skeleton needs, before it is shown. Skeletons are named by their
// file: "H026.skel".
namespace AnimLoadUtils {

// "AnimMainfest.json", which the build writes beside the game tables, names the sheets of each skeleton; one that
// isn't in it, a downloaded one say, has the sheet of its own name, if that exists.
std::vector<std::string> findSheets(std::string_view skeletonFile);

// At once, for loading tasks.
void preLoadSkeletonAnimation(std::string_view skeletonFile);
// The pictures are read in the background; the handler gets the skeleton's path. Only the latest call has
// a handler: it takes the place of one that still waits.
void asyncLoadSkeletonAnimation(std::string_view skeletonFile, Callback<void(const std::string& path)> handler);
// The same for several at once, each with its own callback.
void loadInBackground(std::string_view skeletonFile, Callback<void()> done);

}  // namespace AnimLoadUtils
