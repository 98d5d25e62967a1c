#pragma once

#include "platform/core/Describe.h"
#include "sounds/Signal.h"

enum class LayerKind
{
	Tone,													// a sine or a sum of them
	String,													// plucked: `_Band` is how hard, `_Fade` how long it rings
	Brass,													// three players
	Noise,
	Voices,													// people who call, murmur, sing or whistle
	Claps
};

/// One part of a sound. Values in pairs run from the first to the second while the layer lasts.
struct Layer
{
	LayerKind _Kind = LayerKind::Tone;
	float _Gain = 0.0f;										// decibels
	float _Start = 0.0f, _Length = 0.0f;					// seconds; without a length it lasts as long as the sound
	std::vector<float> _Again;								// more starts
	float _Attack = 0.001f, _Hold = 0.0f;					// seconds until it is loud, and how long it stays so
	float _Fade = 0.0f;										// seconds in which it then falls to a thousandth; 0: until the end
	float _Release = 0.0f;									// seconds at its end in which it falls silent
	float _Pan = 0.0f;										// -1 left, 1 right

	// Tone and voices.
	Vec2 _Pitch{440.0f, 0.0f};								// hertz; a second value of 0 is the first
	float _Bend = 0.0f;										// seconds in which the pitch gets most of the way; 0: evenly over the length
	/// A tune: "C4 E4+G4 . - x | Bb3" is a note, two at once that last two beats, a rest, a beat at the layer's own pitch and one
	/// more note. Bars are for the eye. `_Beat` notes a second; each rings on for `_Release` seconds.
	std::string _Notes;
	std::vector<Vec2> _Partials;							// factor of the pitch, strength; higher ones fade faster
	Vec2 _Trill;											// times a second, depth 0 to 1
	Vec2 _Vibrato;											// times a second, share of the pitch

	// Noise.
	Vec2 _Band;												// hertz; 0: all of it
	float _Width = 1.0f;									// of the band, 0.1 sharp to 5 wide
	float _Rough = 0.0f;									// 0 smooth, 1 made of single grains
	float _Drive = 0.0f;									// how far it is pushed into the limit

	// Voices and claps.
	int _People = 80;
	std::string _Vowels = "a";								// o, a, e, i, u, m; several are sung one after the other; w is a whistle
	Vec2 _Call{0.8f, 1.6f};									// seconds: shortest and longest
	float _Together = 0.0f;									// 0: anybody at any time; 1: all begin with the layer
	bool _Sings = false;									// everybody on the same note, or an octave above, while it lasts
	float _Breath = 0.25f;									// share of air in the voices
	float _Beat = 0.0f;										// claps a second when they clap in time; notes of a tune
	bool _Distant = true;

	void Add(Signal& ioLeft, Signal& ioRight, uint32_t inSeed) const;
	bool pIsSteady() const									{ return _Attack == 0.0f && _Start == 0.0f; }		// without beginning and end

	DESCRIBE(Layer, AS_NAME(_Kind), _Gain, _Start, _Length, _Again, _Attack, _Hold, _Fade, _Release, _Pan, _Pitch, _Bend, _Notes, _Partials, _Trill, _Vibrato, _Band, _Width, _Rough,
			 _Drive, _People, _Vowels, _Call, _Together, _Sings, _Breath, _Beat, _Distant)

private:
	void AddTune(Signal& ioLeft, Signal& ioRight, uint32_t inSeed) const;
	void AddAt(float inStart, Signal& ioLeft, Signal& ioRight, uint32_t inSeed) const;
	float Envelope(float inTime, float inLength) const;
	float PitchAt(float inTime, float inLength) const;
	Signal MakeTone(size_t inFrames) const;
	Signal MakeString(size_t inFrames, uint32_t inSeed) const;
	Signal MakeBrass(size_t inFrames, uint32_t inSeed) const;
	Signal MakeNoise(size_t inFrames, uint32_t inSeed) const;
	void AddVoices(Signal& ioLeft, Signal& ioRight, size_t inFrames, uint32_t inSeed) const;
	void AddClaps(Signal& ioLeft, Signal& ioRight, size_t inFrames, uint32_t inSeed) const;
};

/// Written into the bundle "sounds", or another one: "national/Bed".
struct SoundRecipe
{
	std::string _Name, _Bundle = "sounds";
	float _Length = 1.0f;									// seconds
	float _Loudness = -20.0f;								// decibels below full; sounds of one value seem equally loud
	bool _Loop = false, _Stereo = false;
	float _Hall = 0.0f, _HallLength = 1.2f;					// echoes between the stands: strength, seconds
	int _Seed = 1;
	std::vector<Layer> _Layers;

	std::vector<uint8_t> Make() const;						// a WAV file, or Ogg when it is long
	bool pIsLong() const									{ return _Length > 0.75f; }

	DESCRIBE(SoundRecipe, _Name, _Bundle, _Length, _Loudness, _Loop, _Stereo, _Hall, _HallLength, _Seed, _Layers)
};
