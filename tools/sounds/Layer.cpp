#include "sounds/Layer.h"

#include "platform/core/Text.h"

float Layer::Envelope(float inTime, float inLength) const
{
	float level = inTime < _Attack ? inTime / _Attack : 1.0f;
	const float faded = inTime - _Attack - _Hold;
	if (faded > 0.0f && _Fade > 0.0f)
		level = _Kind == LayerKind::String ? 1.0f : std::pow(0.001f, faded / _Fade);		// a string fades by itself
	else if (faded > 0.0f && _Release == 0.0f)
		level = std::max(0.0f, 1.0f - faded / std::max(inLength - _Attack - _Hold, 0.001f));
	if (_Release > 0.0f)
		level *= Clamp01((inLength - inTime) / _Release);
	return level;
}

float Layer::PitchAt(float inTime, float inLength) const
{
	const float end = _Pitch.y > 0.0f ? _Pitch.y : _Pitch.x;
	const float share = _Bend > 0.0f ? 1.0f - std::exp(-inTime / _Bend) : inTime / inLength;
	return _Pitch.x * std::pow(end / _Pitch.x, share);
}

Signal Layer::MakeTone(size_t inFrames) const
{
	Signal signal(inFrames);
	const float length = static_cast<float>(inFrames) / cRate;
	const std::vector<Vec2> partials = _Partials.empty() ? std::vector<Vec2>{{1.0f, 1.0f}} : _Partials;
	for (const Vec2 partial : partials)
	{
		float phase = 0.0f;
		for (size_t i = 0; i < inFrames; ++i)
		{
			const float time = static_cast<float>(i) / cRate;
			const float pitch = PitchAt(time, length) * (1.0f + _Vibrato.y * std::sin(2.0f * cPi * _Vibrato.x * time));
			phase += pitch * partial.x / cRate;
			phase -= std::floor(phase);
			const float faster = _Fade > 0.0f ? std::pow(0.001f, time * 0.35f * (partial.x - 1.0f) / _Fade) : 1.0f;
			signal[i] += partial.y * faster * std::sin(2.0f * cPi * phase);
		}
	}
	return signal;
}

/// A burst that runs up and down the string and loses some of its heights each time.
Signal Layer::MakeString(size_t inFrames, uint32_t inSeed) const
{
	static constexpr float cDull = 0.7f, cPlucked = 0.21f;	// what the string keeps of its heights; the place of the finger
	Signal signal(inFrames), finger(inFrames);
	Dice dice(inSeed);
	Filter soft, chest, wood;
	soft.Set(Filter::Kind::Low, _Band.x > 0.0f ? _Band.x : 2500.0f, 0.6f);
	chest.Set(Filter::Kind::Band, 105.0f, 2.5f);
	wood.Set(Filter::Kind::Band, 215.0f, 2.0f);
	const float period = cRate / _Pitch.x, turn = period - (1.0f - cDull) / cDull, keeps = std::pow(0.001f, period / cRate / std::max(_Fade, 0.05f));
	const size_t whole = static_cast<size_t>(turn), plucked = static_cast<size_t>(period * cPlucked);
	float moves = 0.0f;
	for (size_t i = 0; i < inFrames; ++i)
	{
		finger[i] = soft(i == 0 ? 0.6f * std::sqrt(period) : static_cast<float>(i) < period ? 0.35f * dice.Noise() : 0.0f);
		if (i > whole)
			moves += cDull * (Blend(signal[i - whole], signal[i - whole - 1], turn - static_cast<float>(whole)) - moves);
		signal[i] = finger[i] - (i >= plucked ? finger[i - plucked] : 0.0f) + keeps * moves;
	}
	for (float& value : signal)
		value += 0.7f * chest(value) + 0.8f * wood(value);
	return signal;
}

/// Rounds the corner of a saw, which would hiss.
static float Corner(float inPhase, float inStep)
{
	const float after = inPhase / inStep, before = (1.0f - inPhase) / inStep;
	return after < 1.0f ? -(1.0f - after) * (1.0f - after) : before < 1.0f ? (1.0f - before) * (1.0f - before) : 0.0f;
}

/// The louder a horn is blown, the brighter it sounds; each note begins a little too low.
Signal Layer::MakeBrass(size_t inFrames, uint32_t inSeed) const
{
	Signal signal(inFrames);
	const float length = static_cast<float>(inFrames) / cRate;
	for (uint32_t player = 0; player < 3; ++player)
	{
		Dice dice(inSeed * 31u + player);
		const float tune = dice.Between(0.9975f, 1.0025f), late = dice.Between(0.0f, 0.014f), shakes = dice.Between(4.8f, 5.8f);
		float phase = dice.Value();
		Filter first, second;
		for (size_t i = Frames(late); i < inFrames; ++i)
		{
			const float time = static_cast<float>(i) / cRate - late;
			const float pitch = PitchAt(time, length) * tune * (1.0f - 0.03f * std::exp(-time / 0.018f) + 0.005f * Clamp01(time * 2.0f - 0.6f) * std::sin(2.0f * cPi * shakes * time));
			if (i % 32 == 0 || i == Frames(late))
			{
				const float bright = _Pitch.x * (1.2f + 5.5f * Envelope(time, length));
				first.Set(Filter::Kind::Low, bright, 0.8f);
				second.Set(Filter::Kind::Low, bright * 1.7f, 0.6f);
			}
			const float step = pitch / cRate;
			phase += step;
			phase -= phase >= 1.0f ? 1.0f : 0.0f;
			signal[i] += 0.5f * second(first(1.0f - 2.0f * phase + Corner(phase, step)));
		}
	}
	return signal;
}

Signal Layer::MakeNoise(size_t inFrames, uint32_t inSeed) const
{
	Signal signal(inFrames);
	Dice dice(inSeed);
	Filter first, second;
	float grain = 1.0f;
	for (size_t i = 0; i < inFrames; ++i)
	{
		if (_Band.x > 0.0f && i % 32 == 0)
		{
			const float share = static_cast<float>(i) / static_cast<float>(inFrames), middle = _Band.x * std::pow((_Band.y > 0.0f ? _Band.y : _Band.x) / _Band.x, share);
			first.Set(Filter::Kind::Band, middle, 1.0f / _Width);
			second.Set(Filter::Kind::Band, middle * 1.05f, 0.7f / _Width);
		}
		if (_Rough > 0.0f && i % 96 == 0)					// grains of 2 ms
			grain = Blend(1.0f, std::pow(dice.Value(), 6.0f) * 5.0f, _Rough);
		const float noise = dice.Noise() * grain;
		signal[i] = _Band.x > 0.0f ? 2.0f * second(first(noise)) : noise;
	}
	return signal;
}

namespace
{
	struct Vowel
	{
		char mName;
		float mFormants[3], mStrength[3];
	};
	constexpr Vowel cVowels[] = {
		{'a', {760.0f, 1250.0f, 2600.0f}, {1.0f, 0.60f, 0.20f}}, {'e', {480.0f, 1900.0f, 2600.0f}, {1.0f, 0.35f, 0.22f}},
		{'i', {300.0f, 2250.0f, 3000.0f}, {1.0f, 0.28f, 0.20f}}, {'o', {470.0f, 840.0f, 2500.0f}, {1.0f, 0.50f, 0.08f}},
		{'u', {330.0f, 760.0f, 2300.0f}, {1.0f, 0.25f, 0.04f}}, {'m', {240.0f, 1100.0f, 2100.0f}, {1.0f, 0.06f, 0.02f}}};

	const Vowel& FindVowel(char inName)
	{
		for (const Vowel& vowel : cVowels)
			if (vowel.mName == inName)
				return vowel;
		return cVowels[0];
	}
}

void Layer::AddVoices(Signal& ioLeft, Signal& ioRight, size_t inFrames, uint32_t inSeed) const
{
	const float length = static_cast<float>(inFrames) / cRate;
	const float share = 1.0f / std::sqrt(static_cast<float>(_People));
	const bool whistles = _Vowels == "w";
	for (int person = 0; person < _People; ++person)
	{
		Dice dice(inSeed * 9176u + static_cast<uint32_t>(person) * 131u);
		const bool high = dice.Value() < 0.3f;				// women and children
		const float register_ = _Sings ? (high ? 2.0f : 1.0f) : high && !whistles ? dice.Between(1.5f, 2.1f) : dice.Between(0.75f, 1.25f);
		const float tract = (0.88f + 0.14f * register_) * dice.Between(0.88f, 1.14f);
		const float distance = std::sqrt(1.0f + 60.0f * dice.Value());		// the farther, the more of them: so a few stand out of the murmur
		const float angle = dice.Value() * cPi * 0.5f, left = std::cos(angle), right = std::sin(angle);
		float time = _Together > 0.0f ? dice.Value() * dice.Value() * 0.5f * (1.0f - _Together) + 0.05f * dice.Value() : dice.Between(-_Call.y, _Call.y);
		while (time < length)
		{
			const float call = _Sings ? length : dice.Between(_Call.x, _Call.y), drift = _Sings ? dice.Between(0.985f, 1.012f) : dice.Between(0.9f, 1.1f), wobble = dice.Between(4.5f, 6.5f), loud = share * 3.0f / distance * dice.Between(0.5f, 1.2f);
			const float rise = std::min(0.25f * call, dice.Between(0.04f, 0.14f)), fall = _Sings ? 0.15f : call * dice.Between(0.35f, 0.6f);
			Filter formants[3];
			float phase = 0.0f, air = 0.0f, last = 0.0f, step = 0.0f, level = 0.0f, effort = 0.0f, hoarse = 1.0f;
			const auto frames = static_cast<int64_t>(Frames(call)), first = static_cast<int64_t>(time * cRate);
			float strength[3] = {};
			for (int64_t i = 0; i < frames; ++i)
			{
				const float at = static_cast<float>(i) / cRate;
				if (i % 64 == 0)
				{
					const float sung = std::min(at / call, 0.999f) * static_cast<float>(_Vowels.size() - 1);
					const size_t index = static_cast<size_t>(sung);
					const Vowel &from = FindVowel(_Vowels[index]), &to = FindVowel(_Vowels[std::min(index + 1, _Vowels.size() - 1)]);
					const float blend = sung - static_cast<float>(index);
					// The voice lifts at its beginning and sinks at its end.
					const float shape = _Sings ? 1.0f + 0.012f * std::sin(2.0f * cPi * wobble * at) : 0.84f + 0.2f * std::sin(cPi * std::min(at / call * 1.25f, 1.0f)) + 0.012f * std::sin(2.0f * cPi * wobble * at);
					const float pitch = PitchAt(std::clamp(time + at, 0.0f, length), length);
					step = pitch * register_ * drift * shape / cRate;
					effort = _Sings ? 0.4f : std::clamp((pitch - 130.0f) / 200.0f, 0.1f, 1.0f);	// who calls high calls loud: with an open mouth, and brighter
					for (int f = 0; f < 3; ++f)
					{
						formants[f].Set(Filter::Kind::Band, Blend(from.mFormants[f], to.mFormants[f], blend) * tract * (f == 0 ? 1.0f + 0.35f * effort : 1.0f), f == 0 ? 3.0f : 5.0f);
						strength[f] = Blend(from.mStrength[f], to.mStrength[f], blend) * (f == 0 ? 1.0f : 0.9f + 0.7f * effort);
					}
					level = loud * Clamp01((at + 0.001f) / rise) * Clamp01((call - at) / fall);
				}
				phase += step;
				if (phase >= 1.0f)
					phase -= 1.0f, hoarse = dice.Between(0.8f, 1.1f);
				air += 0.35f * (dice.Noise() - air);
				float voice = 0.0f;
				if (whistles)
					voice = 0.3f * std::sin(2.0f * cPi * phase) + 0.03f * air;
				else
				{
					const float buzz = (1.0f - 2.0f * phase + Corner(phase, step)) * hoarse, throat = Blend(buzz + 14.0f * effort * (buzz - last), air * (1.0f + 3.0f * effort), _Breath);
					last = buzz;
					for (int f = 0; f < 3; ++f)
						voice += strength[f] * formants[f](throat);
				}
				const int64_t frame = first + i;
				if (frame >= 0 && frame < static_cast<int64_t>(inFrames))
				{
					ioLeft[static_cast<size_t>(frame)] += voice * level * left;
					ioRight[static_cast<size_t>(frame)] += voice * level * right;
				}
			}
			time += call * dice.Between(0.8f, 1.5f);
		}
	}
}

void Layer::AddClaps(Signal& ioLeft, Signal& ioRight, size_t inFrames, uint32_t inSeed) const
{
	const float length = static_cast<float>(inFrames) / cRate, share = 1.0f / std::sqrt(static_cast<float>(_People));
	for (int person = 0; person < _People; ++person)
	{
		Dice dice(inSeed * 5231u + static_cast<uint32_t>(person) * 197u);
		const float rate = _Beat > 0.0f ? _Beat : dice.Between(2.6f, 4.6f), middle = dice.Between(700.0f, 1900.0f), angle = dice.Value() * cPi * 0.5f;
		const float loud = share * (0.3f + std::pow(dice.Value(), 3.0f) * 1.6f), late = _Beat > 0.0f ? dice.Between(0.0f, 0.05f) : dice.Value();
		for (float beat = 0.0f; (beat + late) / rate < length; beat += 1.0f)
		{
			const float time = (beat + late) / rate + dice.Noise() * 0.012f;
			Filter palm;
			palm.Set(Filter::Kind::Band, middle * dice.Between(0.9f, 1.1f), 1.6f);
			const auto first = static_cast<int64_t>(time * cRate);
			const float level = loud * dice.Between(0.7f, 1.1f) * 6.0f;
			for (int64_t i = 0; i < static_cast<int64_t>(Frames(0.035f)); ++i)
			{
				const float clap = palm(dice.Noise()) * level * std::exp(-static_cast<float>(i) / cRate / 0.006f);
				const int64_t frame = first + i;
				if (frame >= 0 && frame < static_cast<int64_t>(inFrames))
				{
					ioLeft[static_cast<size_t>(frame)] += clap * std::cos(angle);
					ioRight[static_cast<size_t>(frame)] += clap * std::sin(angle);
				}
			}
		}
	}
}

/// Hertz of "C4", "F#3", "Bb5"; A4 is 440.
static float PitchOf(std::string_view inNote)
{
	constexpr std::string_view cNames = "C D EF G A B";
	const size_t step = inNote.empty() ? std::string_view::npos : cNames.find(inNote.front());
	const bool sharp = inNote.size() == 3 && inNote[1] == '#', flat = inNote.size() == 3 && inNote[1] == 'b';
	if (step == std::string_view::npos || (inNote.size() != 2 && !sharp && !flat) || !std::isdigit(static_cast<unsigned char>(inNote.back())))
		throw std::runtime_error("\"" + std::string(inNote) + "\" is no note; expected one as C4, F#3 or Bb5");
	const int key = static_cast<int>(step) + sharp - flat + 12 * (inNote.back() - '0');
	return 440.0f * std::pow(2.0f, static_cast<float>(key - 57) / 12.0f);
}

void Layer::AddTune(Signal& ioLeft, Signal& ioRight, uint32_t inSeed) const
{
	std::vector<std::string> beats = Split(_Notes, " ");
	std::erase_if(beats, [](const std::string& b) { return b.empty() || b == "|"; });
	for (size_t beat = 0; beat < beats.size(); ++beat)
	{
		if (beats[beat] == "-" || beats[beat] == ".")
			continue;
		size_t end = beat + 1;
		while (end < beats.size() && beats[end] == ".")
			++end;
		Dice hand(inSeed * 57u + static_cast<uint32_t>(beat));
		Layer note = *this;
		note._Length = static_cast<float>(end - beat) / _Beat + _Release;
		note._Gain += hand.Between(-2.0f, 0.0f) - (beat % 2 == 0 ? 0.0f : 2.0f);
		float start = _Start + static_cast<float>(beat) / _Beat + hand.Between(0.0f, 0.006f);
		for (const std::string& name : Split(beats[beat], "+"))
		{
			note._Pitch = name == "x" ? _Pitch : Vec2{PitchOf(name), 0.0f};
			note.AddAt(start, ioLeft, ioRight, inSeed + static_cast<uint32_t>(beat));
			start += _Kind == LayerKind::String ? 0.011f : 0.0f;		// one string after the other
		}
	}
}

void Layer::Add(Signal& ioLeft, Signal& ioRight, uint32_t inSeed) const
{
	if (!_Notes.empty())
		return AddTune(ioLeft, ioRight, inSeed);
	AddAt(_Start, ioLeft, ioRight, inSeed);
	for (size_t i = 0; i < _Again.size(); ++i)
		AddAt(_Again[i], ioLeft, ioRight, inSeed + static_cast<uint32_t>(i + 1) * 37u);
}

void Layer::AddAt(float inStart, Signal& ioLeft, Signal& ioRight, uint32_t inSeed) const
{
	const size_t first = Frames(inStart);
	if (first >= ioLeft.size())
		return;
	const size_t frames = std::min(_Length > 0.0f ? Frames(_Length) : ioLeft.size(), ioLeft.size() - first);
	Signal left(frames), right(frames);
	if (_Kind == LayerKind::Voices)
		AddVoices(left, right, frames, inSeed);
	else if (_Kind == LayerKind::Claps)
		AddClaps(left, right, frames, inSeed);
	else if (_Kind == LayerKind::Noise)
	{
		left = MakeNoise(frames, inSeed);
		right = MakeNoise(frames, inSeed + 7777u);
	}
	else
		left = right = _Kind == LayerKind::Tone ? MakeTone(frames) : _Kind == LayerKind::String ? MakeString(frames, inSeed) : MakeBrass(frames, inSeed);

	const float gain = Decibels(_Gain), length = static_cast<float>(frames) / cRate;
	const bool far = _Distant && (_Kind == LayerKind::Voices || _Kind == LayerKind::Claps);
	Filter farLeft, farRight;								// the air of the stadium
	farLeft.Set(Filter::Kind::Low, 4200.0f, 0.6f);
	farRight.Set(Filter::Kind::Low, 4200.0f, 0.6f);
	for (size_t i = 0; i < frames; ++i)
	{
		const float time = static_cast<float>(i) / cRate;
		const float level = gain * Envelope(time, length) * (1.0f - _Trill.y * (0.5f + 0.5f * std::sin(2.0f * cPi * _Trill.x * time)));
		float l = far ? farLeft(left[i]) : left[i], r = far ? farRight(right[i]) : right[i];
		if (_Drive > 0.0f)
			l = std::tanh(l * (1.0f + _Drive)), r = std::tanh(r * (1.0f + _Drive));
		ioLeft[first + i] += l * level * std::min(1.0f, 1.0f - _Pan);
		ioRight[first + i] += r * level * std::min(1.0f, 1.0f + _Pan);
	}
}

std::vector<uint8_t> SoundRecipe::Make() const
{
	static constexpr float cOverlap = 1.0f;
	const size_t frames = Frames(_Length), withEnd = Frames(_Length + (_Loop ? cOverlap : 0.0f));
	Signal left(frames), right(frames);
	for (size_t i = 0; i < _Layers.size(); ++i)
	{
		Signal ownLeft(withEnd), ownRight(withEnd);
		_Layers[i].Add(ownLeft, ownRight, static_cast<uint32_t>(_Seed) * 100u + static_cast<uint32_t>(i));
		for (Signal* channel : {&ownLeft, &ownRight})
			if (_Loop)
				(_Layers[i].pIsSteady() ? CloseLoop : CloseTune)(*channel, cOverlap);
		for (size_t frame = 0; frame < frames; ++frame)
			left[frame] += ownLeft[frame], right[frame] += ownRight[frame];
	}
	if (_Hall > 0.0f)
		AddHall(left, right, _HallLength, _Hall, _Loop);
	Finish(left, _Loop);
	Finish(right, _Loop);

	const float gain = Decibels(_Loudness - Loudness(left, right));
	for (Signal* channel : {&left, &right})
		for (float& value : *channel)
		{
			const float loud = value * gain, over = std::max(std::abs(loud) - 0.7f, 0.0f);		// peaks bend, they don't break
			value = std::copysign(std::min(std::abs(loud), 0.7f) + 0.28f * std::tanh(over / 0.28f), loud);
		}
	return pIsLong() ? ToOgg(left, right, _Stereo) : ToWav(left, right, _Stereo);
}
