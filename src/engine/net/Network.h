#pragma once

// Connections, web requests and servers of this process all live on the frame thread: nothing happens
// to them but in here.
namespace Network {

// Handles what came in and calls back. The frame loop does this once a frame.
void poll();
// The same for programs without frames: waits for something to come in, at most that long.
void wait(int milliseconds);

}  // namespace Network
