#if defined(HAS_DIRECTIONAL_LIGHTING) && defined(HAS_SHADOWING)
float shadow(const mediump sampler2DArrayShadow shadowMap, const uint layer, vec3 shadowPosition);      // defined further down

float sunVisibility() {
    if ((frameUniforms.directionalShadows & 1u) == 0u)
        return 1.0;
    uint cascade = getShadowCascade();
    return mix(1.0, shadow(light_shadowMap, cascade, getCascadeLightSpacePosition(cascade)), materialParams.sunShadow);
}

vec3 litColor(vec3 albedo) {
    vec3 n = getWorldNormalVector();
    float skyVisible = textureLod(light_ssao, getNormalizedViewportCoord().xy, 0.0).r;                  // folds are darker
    Daylight light = daylightOn(n, sunVisibility(), skyVisible);
    vec3 gleam = gleamOf(light, n, getWorldViewVector(), materialParams.gloss);
    vec3 sum = max(light.sun + light.sky + variable_light.rgb, 0.0);             // smoothed edges guess beyond the corners
    return softened(albedo * sqrt(sum) + gleam);
}
#else
vec3 litColor(vec3 albedo) {
    return softened(albedo * variable_light.rgb + variable_gleam.rgb);
}
#endif
