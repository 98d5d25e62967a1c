// Point and spot lights, for each corner: toys have enough of them.
vec3 lampsAt(vec3 place, vec3 normal) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < materialParams.lampCount; i++) {
        vec3 way = materialParams.lampPlaces[i].xyz - place;
        float square = max(dot(way, way), 0.01);
        vec3 l = way * inversesqrt(square);
        float reach = clamp(1.0 - square * materialParams.lampPlaces[i].w, 0.0, 1.0);
        float edge = materialParams.lampColors[i].w;                            // cosine; -1 for a point light
        float cone = edge < -0.99 ? 1.0 : smoothstep(edge, mix(edge, 1.0, 0.3), -dot(l, materialParams.lampDirections[i].xyz));
        sum += materialParams.lampColors[i].rgb * (clamp(dot(normal, l) * 0.75 + 0.25, 0.0, 1.0) * reach * reach * cone / square);
    }
    return sum;
}

// Without shadows all light is made here: toys have corners enough, and far fewer of them than the picture has pixels.
void litVertex(inout MaterialVertexInputs material) {
    material.uv0 = material.uv0 * materialParams.mainPlace.xy + materialParams.mainPlace.zw;
    vec3 n = normalize(material.worldNormal);
    vec3 lamps = lampsAt(material.worldPosition.xyz + getWorldOffset(), n);
#if defined(HAS_DIRECTIONAL_LIGHTING) && defined(HAS_SHADOWING)
    material.light = vec4(lamps, 0.0);
    material.gleam = vec4(0.0);
#else
    Daylight light = daylightOn(n, 1.0, 1.0);
    vec3 v = normalize(getWorldCameraPosition() - material.worldPosition.xyz);
    material.light = vec4(sqrt(light.sun + light.sky + lamps), 0.0);
    material.gleam = vec4(gleamOf(light, n, v, materialParams.gloss), 0.0);
#endif
}
