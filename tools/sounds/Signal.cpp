#include "sounds/Signal.h"

#include <vorbis/vorbisenc.h>

#include <cstring>

float Loudness(const Signal& inLeft, const Signal& inRight)
{
	const size_t window = std::min(Frames(0.1f), inLeft.size());
	float loudest = 1e-9f;
	Signal power(inLeft.size());
	for (const Signal* channel : {&inLeft, &inRight})
	{
		Filter low, high;									// dull rumble counts less, the region of voices more
		low.Set(Filter::Kind::High, 90.0f, 0.6f);
		high.Set(Filter::Kind::High, 1400.0f, 0.7f);
		for (size_t i = 0; i < channel->size(); ++i)
		{
			const float heard = low((*channel)[i]), bright = heard + 0.5f * high(heard);
			power[i] += 0.5f * bright * bright;
		}
	}
	double sum = 0.0;
	for (size_t i = 0; i < power.size(); ++i)
	{
		sum += power[i] - (i >= window ? power[i - window] : 0.0f);
		loudest = std::max(loudest, static_cast<float>(sum / static_cast<double>(window)));
	}
	return 10.0f * std::log10(loudest);
}

void AddHall(Signal& ioLeft, Signal& ioRight, float inSeconds, float inAmount, bool inLoops)
{
	static constexpr int cEchoes = 1400;					// a second, at places left to chance: so no tone rings
	static constexpr size_t cBlock = 4096;					// frames at a time, which stay in the cache for all echoes
	static constexpr float cFirst = 0.018f, cHeights[] = {5200.0f, 2600.0f, 1400.0f};	// air and cloth take the heights, the longer the more
	const size_t size = ioLeft.size(), before = Frames(cFirst + inSeconds) + 1;
	uint32_t seed = 5;
	for (Signal* channel : {&ioLeft, &ioRight})
	{
		const Signal dry = *channel;
		Dice dice(seed++);
		for (int third = 0; third < 3; ++third)
		{
			Filter dull;
			dull.Set(Filter::Kind::Low, cHeights[third], 0.6f);
			Signal heard(before + size);					// also what sounded before the beginning
			for (size_t i = 0; i < heard.size(); ++i)
				heard[i] = dull(i >= before ? dry[i - before] : inLoops ? dry[(size - before % size + i) % size] : 0.0f);
			std::vector<std::pair<size_t, float>> echoes(static_cast<size_t>(inSeconds / 3.0f * cEchoes));		// delay, strength
			for (size_t echo = 0; echo < echoes.size(); ++echo)
			{
				const float time = (static_cast<float>(third) + (static_cast<float>(echo) + dice.Value()) / static_cast<float>(echoes.size())) / 3.0f * inSeconds;
				echoes[echo] = {Frames(cFirst + time), inAmount * 0.06f * std::pow(0.001f, time / inSeconds) * (dice.Value() < 0.5f ? -1.0f : 1.0f)};
			}
			for (size_t begin = 0; begin < size; begin += cBlock)
				for (const auto& [delay, gain] : echoes)
				{
					const float* from = &heard[before + begin - delay];
					float* to = &(*channel)[begin];
					for (size_t i = 0, count = std::min(cBlock, size - begin); i < count; ++i)
						to[i] += gain * from[i];
				}
		}
	}
}

void CloseLoop(Signal& ioSignal, float inOverlap)
{
	const size_t length = ioSignal.size() - Frames(inOverlap), overlap = std::min(Frames(inOverlap), length);
	for (size_t i = 0; i < overlap; ++i)
	{
		const float share = static_cast<float>(i) / static_cast<float>(overlap) * cPi * 0.5f;
		ioSignal[i] = ioSignal[i] * std::sin(share) + ioSignal[length + i] * std::cos(share);
	}
	ioSignal.resize(length);
}

void CloseTune(Signal& ioSignal, float inOverlap)
{
	const size_t length = ioSignal.size() - Frames(inOverlap);
	for (size_t i = length; i < ioSignal.size(); ++i)
		ioSignal[i % length] += ioSignal[i];
	ioSignal.resize(length);
}

void Finish(Signal& ioSignal, bool inLoops)
{
	double mean = 0.0;
	for (const float value : ioSignal)
		mean += value;
	mean /= static_cast<double>(ioSignal.size());
	for (float& value : ioSignal)
		value -= static_cast<float>(mean);
	if (inLoops)
		return;
	const size_t in = Frames(0.0007f), out = std::min(Frames(0.02f), ioSignal.size() / 4);
	for (size_t i = 0; i < in; ++i)
		ioSignal[i] *= static_cast<float>(i) / static_cast<float>(in);
	for (size_t i = 0; i < out; ++i)
		ioSignal[ioSignal.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(out);
}

std::vector<uint8_t> ToWav(const Signal& inLeft, const Signal& inRight, bool inStereo)
{
	const uint16_t channels = inStereo ? 2 : 1, form = 1, bits = 16, frame = static_cast<uint16_t>(channels * 2);
	const uint32_t rate = cRate, bytesPerSecond = rate * frame, size = static_cast<uint32_t>(inLeft.size()) * frame, rest = 36 + size, formSize = 16;
	std::vector<uint8_t> wav;
	const auto add = [&](const void* inData, size_t inSize) { const auto* bytes = static_cast<const uint8_t*>(inData); wav.insert(wav.end(), bytes, bytes + inSize); };
	add("RIFF", 4), add(&rest, 4), add("WAVEfmt ", 8), add(&formSize, 4), add(&form, 2), add(&channels, 2), add(&rate, 4);
	add(&bytesPerSecond, 4), add(&frame, 2), add(&bits, 2), add("data", 4), add(&size, 4);
	for (size_t i = 0; i < inLeft.size(); ++i)
		for (int channel = 0; channel < channels; ++channel)
		{
			const float value = inStereo ? (channel == 0 ? inLeft : inRight)[i] : 0.5f * (inLeft[i] + inRight[i]);
			const auto whole = static_cast<int16_t>(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767.0f));
			add(&whole, 2);
		}
	return wav;
}

std::vector<uint8_t> ToOgg(const Signal& inLeft, const Signal& inRight, bool inStereo)
{
	static constexpr float cQuality = 0.3f;
	std::vector<uint8_t> ogg;
	const auto add = [&](const ogg_page& inPage) {
		ogg.insert(ogg.end(), inPage.header, inPage.header + inPage.header_len);
		ogg.insert(ogg.end(), inPage.body, inPage.body + inPage.body_len);
	};

	vorbis_info info;
	vorbis_info_init(&info);
	vorbis_encode_init_vbr(&info, inStereo ? 2 : 1, cRate, cQuality);
	vorbis_comment comment;
	vorbis_comment_init(&comment);
	vorbis_dsp_state state;
	vorbis_analysis_init(&state, &info);
	vorbis_block block;
	vorbis_block_init(&state, &block);
	ogg_stream_state stream;
	ogg_stream_init(&stream, 1);							// the same number for all, so that equal sounds have equal bytes

	ogg_packet packets[3];
	vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
	for (ogg_packet& packet : packets)
		ogg_stream_packetin(&stream, &packet);
	ogg_page page;
	while (ogg_stream_flush(&stream, &page) != 0)
		add(page);

	const auto takeBlocks = [&] {
		while (vorbis_analysis_blockout(&state, &block) == 1)
		{
			vorbis_analysis(&block, nullptr);
			vorbis_bitrate_addblock(&block);
			for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet) != 0;)
			{
				ogg_stream_packetin(&stream, &packet);
				while (ogg_stream_pageout(&stream, &page) != 0)
					add(page);
			}
		}
	};
	static constexpr size_t cStep = 4096;
	for (size_t at = 0; at < inLeft.size(); at += cStep)
	{
		const size_t frames = std::min(cStep, inLeft.size() - at);
		float** out = vorbis_analysis_buffer(&state, static_cast<int>(cStep));
		for (size_t i = 0; i < frames; ++i)
		{
			out[0][i] = inStereo ? inLeft[at + i] : 0.5f * (inLeft[at + i] + inRight[at + i]);
			if (inStereo)
				out[1][i] = inRight[at + i];
		}
		vorbis_analysis_wrote(&state, static_cast<int>(frames));
		takeBlocks();
	}
	vorbis_analysis_wrote(&state, 0);						// the end
	takeBlocks();
	while (ogg_stream_flush(&stream, &page) != 0)
		add(page);

	ogg_stream_clear(&stream);
	vorbis_block_clear(&block);
	vorbis_dsp_clear(&state);
	vorbis_comment_clear(&comment);
	vorbis_info_clear(&info);
	return ogg;
}
