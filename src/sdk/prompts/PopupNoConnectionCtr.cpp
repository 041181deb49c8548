/*
 * Lets the close button hide the popup; the texts are left as authored.
 */
#include "sdk/prompts/PopupNoConnectionCtr.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"

DESCRIBE(PopupNoConnectionCtr, engine::Component, title, msgtxt, Close)

void PopupNoConnectionCtr::onStarted() {
  Close->clicked.add(this, [this] { object().hide(); });
}
