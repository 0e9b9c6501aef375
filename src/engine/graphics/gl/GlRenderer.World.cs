/*
 * Draws a view of the world: first the shadow map as the sun sees it, then solid items, then
 * transparent items and particles. Sort and SortShadows drop what is out of sight and fill the
 * shared arrays keys, order and levels; FindRuns turns the order into runs, and each run becomes
 * at most one draw call. Because both stages use the same arrays, the shadows must be finished
 * before the view is sorted. Draw picks a shader variant from item, material and view, Use gives
 * it the values of the view once, and meshes reach the graphics card when first drawn.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

internal sealed unsafe partial class GlRenderer
{
    /// <summary>
    /// Width and height of the shadow map. ShadowView rounds by it and the shader is told it, so
    /// they agree.
    /// </summary>
    private const int ShadowPixels = 1024;

    /// <summary>How far around the line of sight surfaces open, in metres.</summary>
    private const float Opening = 1.5f;

    /// <summary>How many pixels a coarser form may lie off the true one.</summary>
    private const float SeenError = 0.5f;

    /// <summary>While this is on, fog is brighter before the sun, as the sky behind it is.</summary>
    private const string SunHazeSwitch = "ENABLE_FOG_CUBEMAP";
    private const float SunHaze = 0.3f;
    /// <summary>
    /// The top bit parts the two groups in the sorted order. The last solid key is kept for items
    /// that bring their own places, which thus follow the other solid ones.
    /// </summary>
    private const ulong FirstTransparentKey = 1UL << 63, LastSolidKey = FirstTransparentKey - 1;

    /// <summary>
    /// Compile passes the names in capitals to the shader text as switches, so renaming a member
    /// changes what the shader sees. Values are combined as a key, so a new one needs a bit of its
    /// own.
    /// </summary>
    [Flags]
    private enum Variant
    {
        Lit = 1,
        Tinted = 2,
        Skinned = 4,
        Shadowed = 8,
        Depth = 16,
        Textured = 32,
        Cutout = 64,
        Extras = 128,
        Faceted = 256,
        Open = 512,
        Surface = 1024,
        Instanced = 2048,
        Foliage = 4096,
        Dragged = 8192,
        Water = 16384,
        Lava = 32768,
        Mirrored = 65536,
        Refracted = 131072,
        Grabbed = 262144,
        Scattering = 524288,
        Bent = 1048576,
        Scrolled = 2097152,
        Dyed = 4194304,
        Layered = 8388608,
    }

    private readonly Dictionary<Variant, GlShader> worldShaders = [];
    /// <summary>
    /// Scratch space for one skeleton, three rows to a bone, filled anew for each skinned item.
    /// </summary>
    private readonly Vector4[] boneRows = new Vector4[SkinData.MaxBones * 3];
    /// <summary>
    /// keys[i] and order[i] belong together by position in the drawing order, while levels is
    /// indexed by the item's number: write levels[order[i]], not levels[i].
    /// </summary>
    private ulong[] keys = new ulong[256];
    private int[] order = new int[256];

    /// <summary>The level of detail of each item.</summary>
    private byte[] levels = new byte[256];
    private readonly PassMaterial plainCopy = PassMaterial.Copy();
    private uint shadowFrame;
    private uint shadowMap;
    /// <summary>
    /// Reused for each shadow map; SortShadows tests against it, so ShadowView must have placed it
    /// before.
    /// </summary>
    private readonly View sun = new();
    /// <summary>
    /// Stamp of the current view. A shader whose Seen equals it already holds the values that are
    /// the same for the whole view.
    /// </summary>
    private int views;

    public void DrawWorld(View view, DrawList scene, Daylight light)
    {
        views++;
        var items = scene.Items;
        var toShadow = Matrix4x4.Identity;
        var isShadowed = view.Shadows && light.ShadowStrength > 0;
        if (isShadowed)
        {
            // Comes before Begin, since drawing shadows aims at another frame and changes culling.
            toShadow = ShadowView(view, light);
            DrawShadows(items, toShadow, view.Layers);
        }

        Begin(view);
        Clear(new(view.Target, view.Area), view.Background);
        // Opaque only if the whole target was filled with full alpha; DrawQuads then shows it
        // without blending.
        view.Target?.IsOpaque = view.Background is { A: >= 1 } && view.Area == new Rect(0, 0, 1, 1);

        ChooseLamps(view, scene.Lamps);
        var count = Sort(view, items, scene.Particles);
        var stage = new Stage(view, light, ForTarget(view.WorldToPicture, view.Target), toShadow, isShadowed);
        // The screen cannot be read as a texture, so a copy is made only for views that draw into
        // one.
        var isBehindWanted = view.Behind is not null && view.Target is not null;
        FindRuns(items, count, view);
        for (var i = 0; i < count; i += runs[i].Length)
        {
            // Copied once, just before the first transparent thing, so the copy holds the solid
            // world and water can show what lies behind it.
            if (isBehindWanted && keys[i] >= FirstTransparentKey)
            {
                CopyBehind(view);
                isBehindWanted = false;
            }
            // A negative entry is a particle buffer: -1 stands for buffer 0, -2 for buffer 1.
            if (order[i] >= 0)
                Draw(items[order[i]], levels[order[i]], runs[i], stage);
            else
                Draw(scene.Particles[~order[i]], stage);
        }
        // Nothing transparent came by, yet the copy is still wanted.
        if (isBehindWanted)
            CopyBehind(view);
        // The last transparent item may have switched depth writing off, and the next clear needs
        // it.
        Rlgl.EnableDepthMask();
        Rlgl.DisableVertexArray();
    }

    private void Begin(View view)
    {
        Aim(view.Target, view.Area);
        // Mirroring turns the winding of triangles round, so the opposite side is culled: front
        // faces (0) on the screen, back faces (1) in a texture, whose rows run the other way.
        if (view.IsMirrored)
            Rlgl.SetCullFace(view.Target is null ? 0 : 1);
        Rlgl.EnableDepthTest();
    }

    private void CopyBehind(View view)
    {
        DrawPass(plainCopy, 0, view.Target!, view.Behind!);
        ShaderValues.Global.Set("_GrabTexture", view.Behind);
        // The copy has aimed elsewhere and switched the depth test off; blending and culling are
        // set again by each item.
        Begin(view);
    }

    /// <summary>Without a background only the depth starts anew, and what is drawn next lies in front of what is there.</summary>
    private void Clear(in PassTarget target, Color? background)
    {
        var size = target.Texture is null ? new Vector2(width, height) : new(target.Texture.Width, target.Texture.Height);
        var (min, max) = (target.Area.Min * size, target.Area.Max * size);
        // Scissors count from row 0, which is the top row in a texture. With a height of 200 the
        // range 0 to 50 becomes 150 to 200; the ends swap so that the smaller stays first.
        if (target.Texture is not null)
            (min.Y, max.Y) = (size.Y - max.Y, size.Y - min.Y);
        // Clearing ignores the viewport but obeys scissors, so this keeps views that share a
        // target from wiping each other.
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)min.X, (int)min.Y, (int)(max.X - min.X), (int)(max.Y - min.Y));
        var isFilled = background is not null;
        // With colours masked the wipe touches depth alone. The mask must be opened again below,
        // or later drawing would leave no colour.
        Rlgl.ColorMask(isFilled, isFilled, isFilled, isFilled);
        Wipe(background ?? default);
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableScissorTest();
    }

    /// <summary>Solid surfaces first, from near to far in wide steps and alike ones together; then transparent ones from far to near.</summary>
    /// <remarks>Particle buffers stand in the order as the complement of their index.</remarks>
    private int Sort(View view, ReadOnlySpan<DrawItem> items, ReadOnlySpan<ParticleBuffer> buffers)
    {
        MakeRoom(items.Length + buffers.Length);
        // Height of this view in pixels, by which LevelOf judges how large an error looks.
        var rows = (view.Target?.Height ?? height) * view.Area.Height;
        var count = 0;
        for (var i = 0; i < items.Length; i++)
        {
            ref readonly var item = ref items[i];
            if ((view.Layers >> item.Layer & 1) == 0 || item.Color.A <= 0)
                continue;

            // Not tested as a whole, because RunFrom tests each place by itself; if none is in
            // sight, the run has no places and Draw skips it.
            if (item.Places is not null)
            {
                levels[i] = 0;
                keys[count] = LastSolidKey;
                order[count++] = i;
                continue;
            }

            var (center, radius) = SphereOf(item);
            if (!Sees(view, item, center, radius) || view.IsTooFar(item.Layer, center, radius))
                continue;

            levels[i] = LevelOf(item, center, view, rows);
            var distance = DistanceKey(center, view);
            // A solid key holds the distance step and level from bit 48 up, and the kind below.
            // The step doubles its width: up to 16.4 metres it is 0, at 20 metres 20000 >> 13
            // gives 2, with | 1 it is 3, and the logarithm makes 1. The | 1 also avoids the
            // logarithm of zero.
            keys[count] = IsTransparent(item)
                ? TransparentKey(item.Material, distance)
                : (ulong)(BitOperations.Log2(distance >> 13 | 1) * 4 + levels[i]) << 48 | KindKey(item);
            order[count++] = i;
        }
        for (var i = 0; i < buffers.Length; i++)
        {
            var (buffer, bounds) = (buffers[i], buffers[i].Bounds);
            if ((view.Layers >> buffer.Layer & 1) == 0 || !view.Sees(bounds.Center, bounds.Radius))
                continue;

            // Particles are sorted among the transparent items by the centre of their bounds,
            // whatever their material's blending.
            keys[count] = TransparentKey(buffer.Material, DistanceKey(bounds.Center, view));
            order[count++] = ~i;
        }
        // Moves order along with keys and touches just the first count entries; what lies behind
        // them is left from earlier views.
        Array.Sort(keys, order, 0, count);
        return count;
    }

    private void MakeRoom(int count)
    {
        // The old contents are not carried over, so this must be called before filling, not during
        // it. Doubling spares a new allocation for each small growth.
        if (count <= keys.Length)
            return;

        keys = new ulong[count * 2];
        order = new int[count * 2];
        levels = new byte[count * 2];
    }

    /// <summary>
    /// The sphere is the cheap test and comes first. Bones can move a skinned mesh out of its
    /// resting bounds, so the finer test is left out for it.
    /// </summary>
    private static bool Sees(View view, in DrawItem item, Vector3 center, float radius) =>
        view.Sees(center, radius) && (item.Mesh.IsSkinned || view.Sees(item.Mesh.Bounds, item.Place));

    /// <summary>The coarsest level whose difference is hardly a pixel wide.</summary>
    private static byte LevelOf(in DrawItem item, Vector3 center, View view, float rows)
    {
        var (mesh, level) = (item.Mesh, 0);
        // Coarser levels are drawn from the index buffer, which a mesh with long indices does not
        // have.
        if (mesh.Levels.Length == 0 || !mesh.HasShortIndices)
            return 0;

        var size = SizeOf(item.Place);
        // Measured at the nearest point of the sphere and divided by the item's size, since errors
        // are stored in the mesh's own units. If PixelAt gives 0.02, size is 2 and Detail is 1,
        // 0.005 is allowed.
        var allowed = view.PixelAt(Vector3.Distance(center, view.Position) - mesh.Bounds.Radius * size, rows) * SeenError / (size * WorldSystem.Detail);
        // Stops at the first level that is too coarse, so errors must rise from level to level.
        // With errors 0.001, 0.004 and 0.01 and 0.005 allowed the result is 2, the second coarser
        // form; 0 is the mesh itself.
        while (level < mesh.Levels.Length && mesh.Levels[level].Error < allowed)
            level++;
        return (byte)level;
    }

    /// <summary>The same for items that one call can draw.</summary>
    private static ulong KindKey(in DrawItem item) => (ulong)(uint)item.Material.GetHashCode() << 16 | (uint)item.Mesh.GetHashCode() & 0xFFFF;

    /// <summary>
    /// Depth along the line of view in thousandths, 0 for what lies behind the eye. The upper limit
    /// fits in 32 bits, so TransparentKey can subtract it without wrapping round.
    /// </summary>
    private static ulong DistanceKey(Vector3 point, View view) =>
        (ulong)Math.Clamp(Vector3.Dot(point - view.Position, view.Forward) * 1000f, 0f, 16_000_000f);

    /// <summary>
    /// The material's order counts first, shifted so that negative ones sort before zero: -1
    /// becomes 0x7FFF and 0 becomes 0x8000. Distance is subtracted, so that farther things get
    /// smaller keys and are drawn earlier.
    /// </summary>
    private static ulong TransparentKey(Material material, ulong distance) =>
        FirstTransparentKey | (ulong)(material.Order + 0x8000 & 0xFFFF) << 32 | 0xFFFFFFFF - distance;

    /// <summary>
    /// An opaque material also counts once it fades or the item's colour lets something through, so
    /// Sort, Draw and SetMaterial have to ask here and not look at the blending alone.
    /// </summary>
    private static bool IsTransparent(in DrawItem item) =>
        item.Material.Blending >= Blending.Transparent || item.Material.Fades || item.Color.A < 1;

    private void Draw(in DrawItem item, int level, in Run run, in Stage stage)
    {
        if (item.Places is not null && run.Places == 0)
            return;

        var material = item.Material;
        var isTransparent = IsTransparent(item);
        var variant = material.Shading switch
        {
            Shading.Unlit => default(Variant),
            Shading.Lit => Variant.Lit,
            Shading.Dyed => Variant.Lit | Variant.Dyed,
            Shading.Layered => ShaderValues.Global.GetTexture("_LayerTex") is null ? Variant.Lit : Variant.Lit | Variant.Layered,
            Shading.Foliage => item.Values?.GetTexture("_SortTex") is null ? Variant.Lit | Variant.Foliage : Variant.Lit | Variant.Foliage | Variant.Layered,
            Shading.Lava => Variant.Water | Variant.Lava,
            Shading.Water or Shading.MirrorWater => VariantOfWater(item, stage.View),
            _ => Variant.Lit | Variant.Tinted,
        };
        variant |= VariantOf(material);
        if (item.Mesh.IsSkinned && item.Bones is not null)
            variant |= Variant.Skinned;
        if (item.Mesh.IsFaceted)
            variant |= Variant.Faceted;
        // Water is lit but takes no shadows: with both bits set the comparison fails.
        if (stage.IsShadowed && (variant & (Variant.Lit | Variant.Water)) == Variant.Lit)
            variant |= Variant.Shadowed;
        // Items that may hide the subject are not joined by CanBeJoined, so a joined run has no
        // need of Open.
        if (run.Places > 0)
            variant |= Variant.Instanced;
        else if (MayHideSubject(item, stage.View))
            variant |= Variant.Open;
        if (item.Surface is not null)
            variant |= Variant.Surface;
        if (item.Values?.IsOn("DRAGGED") == true)
            variant |= Variant.Dragged;
        // The program must be in use before the values below are set, as they go to the active
        // one.
        var shader = Use(variant, stage);
        if (item.Surface is { } surface)
            SetSurface(shader, surface);
        // Set after the global values, so the item's own win where names are equal.
        if (item.Values is { } values)
            SetValues(shader, values, OwnSlot);
        // A run with places reads them from the buffer for each instance instead.
        if (run.Places == 0)
            SetPlace(shader, item);
        SetMaterial(shader, material, item.Color, isTransparent);
        if (material.DoubleSided)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
        if (run.Places > 0)
            DrawRun(item, run, level);
        else
            DrawPart(item, level);
    }

    private static bool MayHideSubject(in DrawItem item, View view)
    {
        if ((view.OpenLayers >> item.Layer & 1) == 0)
            return false;

        var (center, radius) = SphereOf(item);
        var way = view.Subject - view.Position;
        // The point on the line from eye to subject that is nearest to the item: 0 at the eye, 1
        // at the subject, held between them.
        var along = Math.Clamp(Vector3.Dot(center - view.Position, way) / way.LengthSquared(), 0, 1);
        // The margin shrinks on the way from the eye: 4.5 metres at 0, 3 halfway, 1.5 at the
        // subject.
        return Vector3.Distance(center, view.Position + way * along) < radius + Opening * (3 - 2 * along);
    }

    /// <summary>What it has been given decides, and for <see cref="Shading.Water"/> also the global values.</summary>
    private static Variant VariantOfWater(in DrawItem item, View view)
    {
        var (variant, global) = (Variant.Water | Variant.Lit, ShaderValues.Global);
        var isFree = item.Material.Shading == Shading.Water;
        // WATER_SIMPLE switches the mirror off for Shading.Water; the other kind keeps it whenever
        // it has a reflection.
        if (item.Values?.GetTexture("_ReflectionTex") is not null && !(isFree && global.Get("WATER_SIMPLE").X > 0))
            variant |= Variant.Mirrored;
        // A refraction picture of its own goes before the copy of what lies behind, so the two are
        // not both set.
        if (isFree && global.Get("WATER_REFRACTIVE").X > 0 && item.Values?.GetTexture("_RefractionTex") is not null)
            variant |= Variant.Refracted;
        else if (view.Behind is not null)
            variant |= Variant.Grabbed;
        return variant;
    }

    /// <summary>
    /// Extras gathers three rare features under one switch to keep the number of programs down. A
    /// ribbon with negative length counts as none, while length 0 already scrolls.
    /// </summary>
    private static Variant VariantOf(Material material) =>
        (material.Texture is null ? 0 : Variant.Textured)
        | (material.Blending == Blending.Cutout ? Variant.Cutout : 0)
        | (material.Scattering.W > 0 ? Variant.Scattering : 0)
        | (material.Bend > 0 ? Variant.Bent : 0)
        | (material.Flow != Vector4.Zero || material.Ribbon.Length >= 0 ? Variant.Scrolled : 0)
        | (material.DoubleSided || material.Rim.W > 0 || material.Greyscale > 0 ? Variant.Extras : 0);

    private GlShader Use(Variant variant, in Stage stage)
    {
        var shader = ShaderOf(variant);
        shader.Use();
        // Values stay in a program between draws, so they are sent once a view. Anything that
        // differs from item to item must not be set below this line.
        if (shader.Seen == views)
            return shader;

        shader.Seen = views;
        var light = stage.Light;
        shader.Set("toPicture", stage.ToPicture);
        shader.Set("eye", stage.View.Position);
        if ((variant & Variant.Open) != 0)
            shader.Set("subject", new Vector4(stage.View.Subject, Opening));
        // Sent as a factor to spare the shader a division: fog from 20 to 120 gives 0.01. An end
        // at or before the start gives 0 instead of dividing by nothing.
        var depth = light.FogEnd - light.FogStart;
        shader.Set("fog", new Vector4(light.Fog.R, light.Fog.G, light.Fog.B, depth > 0 ? 1 / depth : 0));
        shader.Set("fogStart", light.FogStart);
        shader.Set("sunHaze", ShaderValues.Global.IsOn(SunHazeSwitch) ? Rgb(light.Sun) * SunHaze : Vector3.Zero);
        shader.Set("sunDirection", Vector3.Normalize(light.SunDirection));
        SetValues(shader, ShaderValues.Global, GlobalSlot);
        // Textures hold the picture upside down compared with the screen, so the sign turns.
        if ((variant & Variant.Water) != 0)
            shader.Set("upward", stage.View.Target is null ? 1f : -1f);
        if ((variant & Variant.Lit) == 0)
            return shader;

        // Foliage is asked first because it may carry Layered too, without the global _LayerTex
        // that TexelsPerPixel cannot do without.
        if ((variant & Variant.Foliage) != 0)
            shader.Set("now", Clock.Time);
        else if ((variant & Variant.Layered) != 0)
            shader.Set("texels", TexelsPerPixel(stage.View));
        SetLamps(shader);
        shader.Set("sun", Rgb(light.Sun));
        shader.Set("sky", Rgb(light.Sky));
        shader.Set("ground", Rgb(light.Ground));
        if (!stage.IsShadowed)
            return shader;

        shader.Set("toShadow", stage.ToShadow);
        // Width of one map pixel in the world: a shadow distance of 50 makes 100 / 1024, about
        // 0.1.
        shader.Set("shadowTexel", light.ShadowDistance * 2 / ShadowPixels);
        shader.Set("shadowMap", new Vector2(ShadowPixels, light.ShadowStrength));
        shader.Set("shadow", 1);
        // Slot 1 is reserved for this map. Slot 0 is made active again, as that is where the
        // item's own texture belongs.
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(shadowMap);
        Rlgl.ActiveTextureSlot(0);
        return shader;
    }

    /// <summary>
    /// Needs the global _LayerTex, which Draw has checked before choosing Layered for a material
    /// that is not foliage.
    /// </summary>
    private float TexelsPerPixel(View view) =>
        view.PixelAt(1, (view.Target?.Height ?? height) * view.Area.Height) * ShaderValues.Global.GetTexture("_LayerTex")!.Width * ShaderValues.Global.Get("_LayerTileScale").X;

    /// <summary>Only the part of a texture's length counts, which stays exact however long the game runs.</summary>
    private static float Scroll(float speed) => (float)(Clock.Time * (double)speed % 1);

    private GlShader ShaderOf(Variant variant) =>
        worldShaders.TryGetValue(variant, out var shader) ? shader : worldShaders[variant] = Compile(variant);

    private static GlShader Compile(Variant variant)
    {
        // Lit with Tinted gives LIT and TINTED.
        var switches = Enum.GetValues<Variant>().Where(flag => variant.HasFlag(flag)).Select(flag => flag.ToString().ToUpperInvariant());
        if (variant.HasFlag(Variant.Foliage))
            return new GlShader(FoliageShader.Vertex, FoliageShader.Pixel, [.. switches]);
        if (variant.HasFlag(Variant.Water))
            return new GlShader(WaterShader.Vertex, WaterShader.Pixel, [.. switches]);

        // Shadows use no foliage or water variants, so all they cast goes through the common
        // vertex shader.
        var pixel = variant.HasFlag(Variant.Depth) ? ShaderText.DepthPixel : ShaderText.WorldPixel;
        return new GlShader(ShaderText.WorldVertex, pixel, [.. switches]);
    }

    private void SetMaterial(GlShader shader, Material material, Color itemColor, bool isTransparent)
    {
        var isAdditive = material.Blending == Blending.Additive;
        // The item's alpha is multiplied by the material's opacity, and the result by the alpha of
        // the paint.
        shader.Set("color", material.Paint * new Vector4(itemColor.R, itemColor.G, itemColor.B, itemColor.A * material.Opacity));
        shader.Set("emission", material.Emission);
        if (material.Shading == Shading.Tinted)
        {
            shader.Set("color1", material.Tints.First);
            shader.Set("color2", material.Tints.Second);
        }
        else if (material.Shading == Shading.Dyed)
        {
            shader.Set("masks", material.Masks);
        }
        shader.Set("rim", material.Rim);
        shader.Set("greyscale", material.Greyscale);
        shader.Set("scattering", material.Scattering);
        shader.Set("bend", material.Bend);
        shader.Set("scroll", new Vector4(Scroll(material.Flow.X), Scroll(material.Flow.Y), material.Ribbon.Offset, material.Ribbon.Length));
        shader.Set("doubleSided", material.DoubleSided ? 1 : 0);
        // In order: 1 for solid, 1 for additive or else the glow, 1 for fogged.
        shader.Set("mode", new Vector3(isTransparent ? 0 : 1, isAdditive ? 1 : material.Glow, material.IsFogged ? 1 : 0));
        if (material.Texture is not null)
            Bind(material.Texture);
        if (isTransparent)
        {
            Rlgl.EnableColorBlend();
            // What fades out of the way still hides its own far side.
            if (material.Blending is Blending.Opaque or Blending.Cutout)
                Rlgl.EnableDepthMask();
            else
                Rlgl.DisableDepthMask();
            if (material.IsOnTop)
                Rlgl.DisableDepthTest();
            else
                Rlgl.EnableDepthTest();
        }
        else
        {
            // The depth test is not touched here; it stays as Begin or an earlier item left it.
            Rlgl.DisableColorBlend();
            Rlgl.EnableDepthMask();
        }
    }

    private static void SetSurface(GlShader shader, SurfaceEffects surface)
    {
        // The exponent is kept above zero, as raising zero to the power of zero is undefined in a
        // shader.
        shader.Set("glow", new Vector4(Rgb(surface.RimColor) * surface.RimPower, MathF.Max(surface.RimExponent, 0.01f)));
        shader.Set("flash", new Vector4(Rgb(surface.Flash), surface.Flash.A));
        shader.Set("burn", new Vector4(Rgb(surface.DissolveColor), surface.Dissolve));
        shader.Set("fade", surface.Fade);
    }

    private void SetPlace(GlShader shader, in DrawItem item)
    {
        Span<Vector4> rows = stackalloc Vector4[3];
        ToRows(item.Place, rows);
        shader.Set("place", rows);
        if (!item.Mesh.IsSkinned || item.Bones is not { } bones)
            return;

        // Bones beyond the size of the shared array are ignored.
        var count = Math.Min(bones.Length, SkinData.MaxBones);
        for (var i = 0; i < count; i++)
            ToRows(bones[i], boneRows.AsSpan(i * 3, 3));
        shader.Set("bones", boneRows.AsSpan(0, count * 3));
    }

    private static void ToRows(in Matrix4x4 matrix, Span<Vector4> rows)
    {
        // System.Numerics keeps the shift in the fourth row, so columns are read out as rows: a
        // move by 5 along x gives (1, 0, 0, 5), which the shader can multiply with (x, y, z, 1).
        // The last column is dropped, so only matrices without perspective survive this.
        rows[0] = new(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        rows[1] = new(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        rows[2] = new(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
    }

    private void DrawPart(in DrawItem item, int level)
    {
        var (mesh, part) = (item.Mesh, PartOf(item, level));
        // An empty part costs neither an upload nor a counted call.
        if (part.IndexCount == 0)
            return;

        Prepare(mesh);
        Rlgl.EnableVertexArray(mesh.Array);
        DrawCalls++;
        // Without an index buffer the vertices were laid out in index order by TakeVertices, so
        // the same first and count select them directly.
        if (mesh.IndexBuffer != 0)
            Rlgl.DrawVertexArrayElements(part.FirstIndex, part.IndexCount, null);
        else
            Rlgl.DrawVertexArray(part.FirstIndex, part.IndexCount);
    }

    /// <summary>
    /// Level 0 is the mesh itself, so level 1 is the first entry of Levels.
    /// </summary>
    private static MeshPart PartOf(in DrawItem item, int level) => (level == 0 ? item.Mesh.Parts : item.Mesh.Levels[level - 1].Parts)[item.Part];

    private static void Prepare(Mesh mesh)
    {
        if (mesh.Array == 0)
            Upload(mesh);
        else if (mesh.IsStale)
            UploadAgain(mesh);
    }

    private static void Upload(Mesh mesh)
    {
        var vertices = TakeVertices(mesh);
        mesh.Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(mesh.Array);
        fixed (MeshVertex* data = vertices)
            mesh.VertexBuffer = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(MeshVertex), false);
        SetMeshAttributes();
        // TakeVertices returns the very same array when short indices are used; a new array is
        // already unrolled and needs no indices.
        if (vertices == mesh.Vertices)
        {
            // The indices of the mesh and its levels lie behind each other in one buffer, so the
            // parts of a level must count their first index from the start of the whole list.
            ushort[] indices = [.. mesh.Levels.Select(static level => level.Indices).Prepend(mesh.Indices).SelectMany(static all => all).Select(static index => (ushort)index)];
            fixed (ushort* data = indices)
                mesh.IndexBuffer = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        }
        Rlgl.DisableVertexArray();
    }

    private static void UploadAgain(Mesh mesh)
    {
        // The buffer keeps the size of the first upload and indices are not sent again, so a mesh
        // marked stale may change its vertices but not have more of them.
        var vertices = TakeVertices(mesh);
        fixed (MeshVertex* data = vertices)
            Rlgl.UpdateVertexBuffer(mesh.VertexBuffer, data, vertices.Length * sizeof(MeshVertex), 0);
    }

    /// <summary>Indices have 16 bits; a larger mesh goes without.</summary>
    private static MeshVertex[] TakeVertices(Mesh mesh)
    {
        mesh.IsStale = false;
        // A long mesh is unrolled, one vertex for each index: 4 vertices with 6 indices become 6
        // vertices.
        return mesh.HasShortIndices ? mesh.Vertices : [.. mesh.Indices.Select(mesh.Vertices.ElementAt)];
    }

    private static void SetMeshAttributes()
    {
        var size = sizeof(MeshVertex);
        // The offsets must match the fields of MeshVertex. Places 6 to 8 are taken by the rows of
        // instances, so a further attribute cannot simply follow 5.
        Attribute(0, 3, Rlgl.FLOAT, size, 0);
        Attribute(1, 3, Rlgl.FLOAT, size, 12);
        Attribute(2, 2, Rlgl.FLOAT, size, 24);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, size, 32);
        Attribute(4, 4, Rlgl.UNSIGNED_BYTE, size, 36, asFraction: false);
        Attribute(5, 4, Rlgl.UNSIGNED_BYTE, size, 40);
    }

    /// <summary>The sun's own camera, over the ground that the view shows nearby.</summary>
    private Matrix4x4 ShadowView(View view, Daylight light)
    {
        var reach = light.ShadowDistance;
        var direction = Vector3.Normalize(light.SunDirection);
        // Looking from the origin first gives axes that depend on the light alone, so the grid for
        // rounding stays put while the camera moves.
        sun.LookAt(Vector3.Zero, direction);
        // Moved in whole pixels of the map, or the edges of shadows would swim when the camera moves.
        var texel = reach * 2 / ShadowPixels;
        // Placed ahead of the eye, so that little of the map is spent on what lies behind it.
        var center = view.Position + view.Forward * reach * 0.85f;
        var x = MathF.Round(Vector3.Dot(center, sun.Right) / texel) * texel;
        var y = MathF.Round(Vector3.Dot(center, sun.Up) / texel) * texel;
        // Not rounded, as moving along the light does not shift the edges.
        var z = Vector3.Dot(center, sun.Forward);
        var middle = sun.Right * x + sun.Up * y + sun.Forward * z;
        // The sun stands three reaches back in a depth of six, which puts the middle halfway and
        // leaves room for things that cast shadows from outside.
        sun.LookAt(middle - direction * reach * 3, middle);
        sun.SetParallel(reach * 2, 1, 0, reach * 6);
        return sun.WorldToPicture;
    }

    private void DrawShadows(ReadOnlySpan<DrawItem> items, in Matrix4x4 toShadow, uint layers)
    {
        // Made with the first shadows and kept, as its size does not change.
        if (shadowFrame == 0)
        {
            shadowMap = Rlgl.LoadTextureDepth(ShadowPixels, ShadowPixels, false);
            shadowFrame = Rlgl.LoadFramebuffer();
            Rlgl.FramebufferAttach(shadowFrame, shadowMap, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
            // Published as global values together with the matrix, so that passes and other
            // shaders can read the sun's shadows too.
            ShaderValues.Global.Set("sunShadow", new RendererTexture(ShadowPixels, ShadowPixels, shadowMap));
        }
        ShaderValues.Global.Set("toSunShadow", toShadow);
        Rlgl.EnableFramebuffer(shadowFrame);
        Rlgl.Viewport(0, 0, ShadowPixels, ShadowPixels);
        Rlgl.SetCullFace(1);
        Rlgl.EnableDepthTest();
        Wipe(Color.White);
        // Both sides of a surface cast shadows, so open meshes do not let light through from
        // behind.
        Rlgl.DisableBackfaceCulling();

        var count = SortShadows(items, layers);
        // Without a view nothing is kept apart for hiding the subject, and places are not tested
        // one by one.
        FindRuns(items, count, view: null);
        for (var i = 0; i < count; i += runs[i].Length)
        {
            ref readonly var item = ref items[order[i]];
            var run = runs[i];
            var shader = ShaderOf(Variant.Depth | (run.Places > 0 ? Variant.Instanced : item.Mesh.IsSkinned && item.Bones is not null ? Variant.Skinned : 0));
            shader.Use();
            // Draw adds no Depth variant, so the same stamp can serve shadows and picture without
            // one taking the other's matrix.
            if (shader.Seen != views)
            {
                shader.Seen = views;
                shader.Set("toPicture", toShadow);
            }
            if (run.Places > 0)
            {
                DrawRun(item, run, levels[order[i]]);
                continue;
            }

            SetPlace(shader, item);
            DrawPart(item, levels[order[i]]);
        }
    }

    /// <summary>What the sun sees, alike things together.</summary>
    private int SortShadows(ReadOnlySpan<DrawItem> items, uint layers)
    {
        MakeRoom(items.Length);
        var count = 0;
        for (var i = 0; i < items.Length; i++)
        {
            ref readonly var item = ref items[i];
            // Goes by the material's blending alone: an opaque item that is fading out still casts
            // its full shadow.
            if (!item.CastsShadow || (layers >> item.Layer & 1) == 0 || item.Material.Blending >= Blending.Transparent)
                continue;

            var (center, radius) = SphereOf(item);
            if (!Sees(sun, item, center, radius))
                continue;

            levels[i] = LevelOf(item, center, sun, ShadowPixels);
            // Distance plays no part here: level and kind alone decide, which makes the runs as
            // long as possible.
            keys[count] = (ulong)levels[i] << 48 | KindKey(item);
            order[count++] = i;
        }
        Array.Sort(keys, order, 0, count);
        return count;
    }

    private static (Vector3 Center, float Radius) SphereOf(in DrawItem item)
    {
        var place = item.Place;
        // Uses the mesh's reach and not the radius of its bounds, enlarged by the longest axis so
        // that uneven scaling stays inside.
        return (Vector3.Transform(item.Mesh.Bounds.Center, place), item.Mesh.Reach * SizeOf(place));
    }

    private static float SizeOf(in Matrix4x4 place)
    {
        var x = new Vector3(place.M11, place.M12, place.M13).LengthSquared();
        var y = new Vector3(place.M21, place.M22, place.M23).LengthSquared();
        var z = new Vector3(place.M31, place.M32, place.M33).LengthSquared();
        // The longest of the three axes: a scale of 1, 2 and 3 gives 3. Comparing squares needs
        // just one root.
        return MathF.Sqrt(MathF.Max(x, MathF.Max(y, z)));
    }

    private static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);

    /// <summary>
    /// What stays the same for every item of one view, handed down from DrawWorld to Draw and Use.
    /// </summary>
    private readonly record struct Stage(View View, Daylight Light, Matrix4x4 ToPicture, Matrix4x4 ToShadow, bool IsShadowed);
}
