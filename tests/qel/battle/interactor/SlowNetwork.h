#pragma once

#include <algorithm>
#include <vector>

#include "engine/net/MessagePipe.h"
#include "foundation/Clock.h"
#include "foundation/Random.h"

// Pipes whose messages take their time, by the clock that the test steps.
class SlowNetwork {
 public:
  SlowNetwork(uint64_t seed, int longestDelayMs) : _random(seed), _longestDelayMs(longestDelayMs) {}

  class Pipe : public MessagePipe {
   public:
    explicit Pipe(SlowNetwork& network) : _network(network) {}
    bool isOpen() const override { return _isOpen; }
    void send(std::string_view message) override {
      if (!_isOpen) return;
      _network.later(*this, [text = std::string(message)](Pipe& other) {
        if (other._isOpen) other.onMessage(text);
      });
    }
    void close() override {
      if (!std::exchange(_isOpen, false)) return;
      _network.later(*this, [](Pipe& other) { other.lose(); });
    }
    // The wire is cut; both ends notice by themselves.
    void lose() {
      if (std::exchange(_isOpen, false)) onClosed("lost");
    }

   private:
    friend class SlowNetwork;
    SlowNetwork& _network;
    WeakRef<Pipe> _other;
    bool _isOpen = true;
    int64_t _lastArrivalMs = 0;
  };

  // The client's end; the other one goes to the server.
  Ref<Pipe> connect(const Callback<void(const Ref<MessagePipe>&)>& server) {
    auto client = make<Pipe>(*this), far = make<Pipe>(*this);
    client->_other = far;
    far->_other = client;
    _pipes.push_back(client);
    _pipes.push_back(far);
    later(*far, [](Pipe& end) { end.onOpened(); });
    server(far);
    return client;
  }

  void cut(const Ref<Pipe>& pipe) {
    later(*pipe, [](Pipe& end) { end.lose(); });
    if (Ref<Pipe> other = pipe->_other.lock()) later(*other, [](Pipe& end) { end.lose(); });
  }

  void deliver() {
    while (!_letters.empty() && _letters.front().arrivesMs <= Clock::nowMs()) {
      const Letter letter = _letters.front();
      _letters.erase(_letters.begin());
      if (Ref<Pipe> to = letter.to.lock()) letter.open(*to);
    }
  }

 private:
  struct Letter {
    int64_t arrivesMs;
    WeakRef<Pipe> to;
    Callback<void(Pipe&)> open;
  };

  // Never overtaking what was sent before.
  void later(Pipe& from, Callback<void(Pipe&)> open) {
    from._lastArrivalMs = std::max(from._lastArrivalMs, Clock::nowMs() + _random.random(10, _longestDelayMs));
    const Letter letter{from._lastArrivalMs, from._other, std::move(open)};
    _letters.insert(std::ranges::upper_bound(_letters, letter.arrivesMs, {}, &Letter::arrivesMs), letter);
  }

  Random _random;
  int _longestDelayMs;
  std::vector<Letter> _letters;
  std::vector<Ref<Pipe>> _pipes;
};
