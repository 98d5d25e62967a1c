// Point and spot lights, for each corner: toys have enough of them.
vec4 lampsAt(vec3 place, vec3 normal) {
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
    return vec4(sum, 0.0);
}

void litVertex(inout MaterialVertexInputs material) {
    material.uv0 = material.uv0 * materialParams.mainPlace.xy + materialParams.mainPlace.zw;
    material.lamps = lampsAt(material.worldPosition.xyz, normalize(material.worldNormal));
}
