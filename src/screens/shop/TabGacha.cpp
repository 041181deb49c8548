#include "screens/shop/TabGacha.h"

DESCRIBE(TabGacha, engine::Component)
