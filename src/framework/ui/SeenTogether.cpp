/*
 * Describes the component with its field `other`; the behaviour stands in the header.
 */
#include "framework/ui/SeenTogether.h"

DESCRIBE(SeenTogether, engine::Component, other)
