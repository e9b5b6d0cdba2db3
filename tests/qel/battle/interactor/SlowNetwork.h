#pragma once

#include <algorithm>
#include <vector>

#include "engine/net/MessagePipe.h"
#include "foundation/Clock.h"
#include "foundation/Random.h"

// Pipes whose messages take some time to arrive, by the clock that the test steps.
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
    // Closes this end, as if the connection were lost. The other end stays open until its own `lose` is called.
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

  // Returns the client's end of a new connection. `server` gets the other end.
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

  // Delivers a message after a random time, but never before an earlier one.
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
