/*
 * Describes an offer's price, value, ad terms and look.
 */
#include "records/Offer.h"

DESCRIBE(Offer, void, price, isAdsWatched, adsLimit, value, icon, color)
