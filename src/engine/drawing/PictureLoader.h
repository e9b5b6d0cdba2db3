#pragma once

#include <future>
#include <string>

#include "engine/drawing/Pixels.h"
#include "foundation/Callback.h"

// Reads picture files on a thread of its own and hands them over in a later frame, in the order of the requests. The
// same thread makes large drawings.
namespace PictureLoader {

// `done` gets the pixels, or null and the reason. If the path is empty, nothing is read, and `done` is called with null
// when its turn comes.
void load(const std::string& path, Callback<void(const Ref<Pixels>&, const std::string& problem)> done);

std::future<Ref<Pixels>> draw(std::string svg, int width, int height);

// True if drawings are made before they are first shown. Where no frames are drawn, as in most tests, that would be
// wasted.
bool drawsAhead();

// Waits until all requested files have been read. The next frame hands them over. For callers who step the time by
// hand.
void waitForAll();
// Drops all requests. Their `done` isn't called any more.
void forgetAll();

}  // namespace PictureLoader
