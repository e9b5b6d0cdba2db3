#pragma once

#include <string>

#include "qel/battle/core/basics/Fields.h"

// The events of a guide's timeline that have many fields; the others have no struct. The numbers of side A's cells are
// negative here.

// A place or a distance on the stage, in points unless the field is said to be a share.
struct GuidePoint {
  double x = 0, y = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("x", self.x);
    visit("y", self.y);
  }
  friend bool operator==(const GuidePoint&, const GuidePoint&) = default;
};

// What the guide says, and where: at `textRefpt`, a share of the visible screen, plus `textOffset`.
struct GuideSpeech {
  std::string text;
  std::optional<GuidePoint> textRefpt, textOffset;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("text", self.text);
    visit("textRefpt", self.textRefpt);
    visit("textOffset", self.textOffset);
  }
};

// Lights one thing up until the player taps it, or swipes up over it if it is a unique skill.
struct StartGuideRecord {
  static constexpr const char* kEvent = "StartGuide";
  std::string style = "card";   // what is lit: "card", "unique", "hero", "anger" (over a hero's head), "autoBtn"
  std::string mode = "battle";  // or "guide", where a tapped card isn't played
  std::string hero;             // the prototype id of the hero whose card or unique skill it is
  int cardIndex = 1;
  int cell = 0;
  bool pause = false;
  std::string sound, statisticPoint;
  GuidePoint offset;
  GuideSpeech speech;
  std::string effectStyle, popText;
  double maskNodeScale = 1;
  double duration = 0;  // seconds; 0: until the tap
  int arrowPos = 0;
  bool isGuideBattle = false;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("style", self.style);
    visit("mode", self.mode);
    visit("hero", self.hero);
    visit("cardIndex", self.cardIndex);
    visit("cell", self.cell);
    visit("pause", self.pause);
    visit("sound", self.sound);
    visit("statisticPoint", self.statisticPoint);
    visit("offset", self.offset);
    GuideSpeech::visitFields(self.speech, visit);
    visit("effectStyle", self.effectStyle);
    visit("popText", self.popText);
    visit("maskNodeScale", self.maskNodeScale);
    visit("duration", self.duration);
    visit("arrowPos", self.arrowPos);
    visit("isGuideBattle", self.isGuideBattle);
  }
};

// Points for a while at the fighter of a cell, or at the cell if it is empty.
struct GuideComboRecord {
  static constexpr const char* kEvent = "GuideCombo";
  int cell = 0;
  std::string hero;
  bool pause = false;
  std::string sound;
  GuidePoint offset;
  bool mask = false;
  double maskScale = 1;
  GuideSpeech speech;
  double duration = 0;  // ms; with 0, only the sound comes

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("cell", self.cell, kRequired);
    visit("hero", self.hero);
    visit("pause", self.pause);
    visit("sound", self.sound);
    visit("offset", self.offset);
    visit("mask", self.mask);
    visit("maskScale", self.maskScale);
    GuideSpeech::visitFields(self.speech, visit);
    visit("duration", self.duration);
  }
};

// Shows the row of cards or the energy bar for a moment.
struct ShowModeRecord {
  static constexpr const char* kEvent = "ShowMode";
  std::string style = "card";  // or "energy"
  GuidePoint offset;
  std::string maskRes, effectRes, sound;
  GuideSpeech speech;
  bool energyEffect = false;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("style", self.style);
    visit("offset", self.offset);
    visit("maskRes", self.maskRes);
    visit("effectRes", self.effectRes);
    visit("sound", self.sound);
    GuideSpeech::visitFields(self.speech, visit);
    visit("energyEffect", self.energyEffect);
  }
};
