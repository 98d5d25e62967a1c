// The light of a sunny day on round toys. All colours are as written on the screen: a surface in full light shows exactly
// its own colour, and pictures need no conversion, neither before nor after. The root stands for the screen's curve.

#if defined(HAS_DIRECTIONAL_LIGHTING) && defined(HAS_SHADOWING)
float shadow(const mediump sampler2DArrayShadow shadowMap, const uint layer, vec3 shadowPosition);      // defined further down

float sunVisibility() {
    if ((frameUniforms.directionalShadows & 1u) == 0u)
        return 1.0;
    uint cascade = getShadowCascade();
    return mix(1.0, shadow(light_shadowMap, cascade, getCascadeLightSpacePosition(cascade)), materialParams.sunShadow);
}

// How much of the sky a place sees: folds and places below others are darker.
float skyVisibility() {
    return textureLod(light_ssao, getNormalizedViewportCoord().xy, 0.0).r;
}
#else
#define sunVisibility() 1.0
#define skyVisibility() 1.0
#endif

// Bright colours bend towards white instead of breaking off.
vec3 softened(vec3 color) {
    vec3 over = max(color - 0.85, 0.0);
    return color - over + over / (1.0 + 2.0 * over);
}

vec3 litColor(vec3 albedo, vec3 lamps, float gloss) {
    vec3 n = getWorldNormalVector();
    vec3 v = getWorldViewVector();
    vec3 l = frameUniforms.lightDirection;

    float facing = dot(n, l);
    float roundness = clamp(facing * 0.75 + 0.25, 0.0, 1.0);                    // light creeps around the edge, as in soft plastic
    float visible = min(sunVisibility(), clamp(facing * 4.0 + 1.0, 0.0, 1.0));
    vec3 sun = frameUniforms.lightColorIntensity.rgb * (frameUniforms.lightColorIntensity.w * roundness * visible);
    vec3 sky = (frameUniforms.iblSH[0] + frameUniforms.iblSH[1] * n.y) * (frameUniforms.iblLuminance * skyVisibility());
    vec3 color = albedo * sqrt(sun + sky + lamps);

    float edge = 1.0 - clamp(dot(n, v), 0.0, 1.0);
    float glance = clamp(dot(n, normalize(l + v)), 0.0, 1.0);
    glance *= glance; glance *= glance; glance *= glance; glance *= glance;
    color += sky * (edge * edge * edge * (0.1 + 0.3 * gloss)) + sun * (glance * glance * gloss * 0.5);
    return softened(color);
}
