#pragma once

#include <future>
#include <string>

#include "engine/drawing/Pixels.h"
#include "foundation/Callback.h"

// Reads picture files on a thread of its own and hands them over between frames, in the order asked for. The same
// thread makes large drawings.
namespace PictureLoader {

// `done` gets the pixels, or nothing and why. Without a path it is only called later, like the others.
void load(const std::string& path, Callback<void(const Ref<Pixels>&, const std::string& problem)> done);

std::future<Ref<Pixels>> draw(std::string svg, int width, int height);

// Whether drawings are made before they are needed. On a stage that nobody looks at, most never are.
bool drawsAhead();

// Until all that was asked for has been read; the next frame hands it over. For those who step the time by hand.
void waitForAll();
// Nobody waits any more: what is still being read is dropped.
void forgetAll();

}  // namespace PictureLoader
