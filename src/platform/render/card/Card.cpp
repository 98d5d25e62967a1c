#include "platform/render/card/Card.h"

static filament::Engine* sEngine = nullptr;
static uint32_t sRun = 0;											// outlives `Engine::Reset()`, as what earlier runs have made may do

filament::Engine* Card::pEngine()	{ return sEngine; }
uint32_t Card::pRun()				{ return sRun; }

void Card::SetEngine(filament::Engine* inEngine)
{
	sEngine = inEngine;
	++sRun;
}
