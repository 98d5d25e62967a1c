// The light of a sunny day on round toys. All colours are as written on the screen: a surface in full light shows exactly
// its own colour, and pictures need no conversion, neither before nor after. The root stands for the screen's curve.

struct Daylight {
    vec3 sun;
    vec3 sky;
};

Daylight daylightOn(vec3 n, float sunVisible, float skyVisible) {
    float facing = dot(n, frameUniforms.lightDirection);
    float roundness = clamp(facing * 0.75 + 0.25, 0.0, 1.0);                    // light creeps around the edge, as in soft plastic
    float visible = min(sunVisible, clamp(facing * 4.0 + 1.0, 0.0, 1.0));
    Daylight light;
    light.sun = frameUniforms.lightColorIntensity.rgb * (frameUniforms.lightColorIntensity.w * roundness * visible);
    light.sky = (frameUniforms.iblSH[0] + frameUniforms.iblSH[1] * n.y) * (frameUniforms.iblLuminance * skyVisible);
    return light;
}

// What a smooth surface mirrors: the sky at its edge, the sun as a soft spot.
vec3 gleamOf(Daylight light, vec3 n, vec3 v, float gloss) {
    float edge = 1.0 - clamp(dot(n, v), 0.0, 1.0);
    float glance = clamp(dot(n, normalize(frameUniforms.lightDirection + v)), 0.0, 1.0);
    glance *= glance; glance *= glance; glance *= glance; glance *= glance;
    return light.sky * (edge * edge * edge * (0.1 + 0.3 * gloss)) + light.sun * (glance * glance * gloss * 0.5);
}

// Bright colours bend towards white instead of breaking off.
vec3 softened(vec3 color) {
    vec3 over = max(color - 0.85, 0.0);
    return color - over + over / (1.0 + 2.0 * over);
}
