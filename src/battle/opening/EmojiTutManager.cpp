/*
 * Switches a sprite between mood pictures, hides it at the start and flips it toward the speaker;
 * without an imageIcon its operations do nothing.
 */
#include "battle/opening/EmojiTutManager.h"

#include "engine/drawing/Picture.h"
#include "engine/drawing/Sprite.h"
#include "engine/Object.h"

DESCRIBE(EmojiTutManager, engine::Component, spAngry1, spAngry2, spLaughtFuck1, spLaughtFuck2, spThreaten, spScare,
         imageIcon, A_Angry1, A_Angry2, A_LaughtFuck1, A_LaughtFuck2, A_Threaten, A_Scare, A_OffIcon, IconMe, IconEnemy)

void EmojiTutManager::SetImage(const Mood& mood) {
  if (!imageIcon) return;
  imageIcon->setPicture(mood);
  imageIcon->object().show();
}

void EmojiTutManager::A_OffIcon() {
  if (imageIcon) imageIcon->object().hide();
}

void EmojiTutManager::Face(float side) {
  // A negative x scale mirrors the bubble.
  if (imageIcon) imageIcon->object().setLocalScale({side, 1});
}
