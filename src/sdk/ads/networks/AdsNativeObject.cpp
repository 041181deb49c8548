/*
 * Registers the component with placement as its one described field.
 */
#include "sdk/ads/networks/AdsNativeObject.h"

DESCRIBE(AdsNativeObject, engine::Component, placement)
