/*
 * Builds the trees, stones, houses and smaller things of a map as Shapes, from solids coloured by
 * a realm's Look. All maps a name to a builder; those with further parameters are wrapped in
 * lambdas that fix them. A builder makes a new Shape, adds parts to it in place and returns it,
 * with no state kept between calls. Variety comes from Chance, fed with a seed and a number for
 * each trait. Roof, Back, Window, Emblem and Flag are the shared parts, built around their own
 * origin and then moved by the caller. The order of calls matters throughout: turning before
 * moving spins a part on the spot, turning after moving carries it around the origin.
 */
namespace Modeller;

/// <summary>What stands about in a map. Everything stands on the ground around the origin, its front towards −z.</summary>
public static partial class Props
{
    /// <summary>Those that are placed by hand, by the names of their files.</summary>
    public static readonly Dictionary<string, Func<Look, Shape>> All = new()
    {
        ["House"] = static look => House(look),
        ["Cottage"] = static look => House(look, 4.6f, 5, hasChimney: false),
        ["Gate"] = Gate,
        ["Banner"] = Banner,
        ["Lamp"] = Lamp,
        ["Well"] = Well,
        ["Wall"] = static look => Wall(look),
        ["Fence"] = static look => Fence(look),
        ["Stall"] = Stall,
        ["Barrel"] = Barrel,
        ["Crate"] = Crate,
        ["Fire"] = Fire,
        ["Shrine"] = Shrine,
        ["Sign"] = Sign,
        ["Townhouse"] = Townhouse,
        ["RoundHouse"] = RoundHouse,
        ["Tower"] = Tower,
        ["Rampart"] = Rampart,
        ["Palisade"] = Palisade,
        ["Watchtower"] = Watchtower,
        ["Tent"] = Tent,
        ["Cart"] = Cart,
        ["Bench"] = Bench,
        ["Brazier"] = Brazier,
        ["Planter"] = Planter,
        ["Statue"] = Statue,
        ["Rock"] = static look => Rock(look, 4),
        ["Tree"] = static look => look.Realm == Look.Tarsk.Realm ? Pine(look, 0, 3) : Broadleaf(look, 0, 3),
    };

    /// <summary>A broad tree with a round crown of several masses.</summary>
    public static Shape Broadleaf(Look look, int kind, int seed, bool isFar = false)
    {
        // The kind is an index into the realm's Leaves and must lie within it. The pair holds the
        // colours for the shaded and the lit end of the crown.
        var (low, high) = look.Leaves[kind];
        var tall = 3.7f + Chance(seed, 0) * 1.5f;
        var lean = new Vector3(Chance(seed, 1) - 0.5f, 0, Chance(seed, 2) - 0.5f) * 0.9f;
        // The trunk's middle takes 0.4 of the lean and its upper end all of it, so it curves. The
        // crown is moved by the same lean below; change both together or they come apart.
        var tree = Shape.Loft(
            isFar ? 4 : 6,
            new Ring(-0.3f, 0.6f, look.Timber),
            new Ring(0.4f, 0.34f, look.Timber),
            new Ring(new(lean.X * 0.4f, tall * 0.45f, lean.Z * 0.4f), 0.25f, 0.25f, look.Timber),
            new Ring(new(lean.X, tall * 0.85f, lean.Z), 0.15f, 0.15f, look.Timber)).Shade(-0.3f, 1.6f);
        var masses = isFar ? 2 : 4;
        for (var i = 0; i < masses; i++)
        {
            // The last mass is the top one, so only masses - 1 share the circle: three at 120
            // degrees near by, a single one for a far tree.
            var angle = (i + Chance(seed, 3)) * MathF.Tau / (masses - 1);
            var isTop = i == masses - 1;
            // The numbers from 10 and from 20 stay clear of 0 to 3 used above, so a mass's size
            // isn't tied to the tree's height or lean.
            var size = isTop ? 2f : 1.5f + Chance(seed, 10 + i) * 0.5f;
            var place = isTop
                ? new Vector3(0, tall + 1, 0)
                : new Vector3(MathF.Cos(angle) * 1.6f, tall - 0.3f + Chance(seed, 20 + i) * 0.7f, MathF.Sin(angle) * 1.6f);
            // Two masses stand in for four in a far tree, so they are larger to fill a similar
            // outline.
            if (isFar)
                size *= 1.25f;
            // The masses must keep exactly the colour low until the end, because the last step
            // finds the crown by that colour. Shading them here would leave them out of it.
            tree.Add(Shape.Ball(low, isFar ? 0 : 1).Roughen(0.2f, 1.9f, seed + i).Scale(size * 1.12f, size * 0.86f, size * 1.12f).Move(lean + place));
        }
        var (bottom, top) = (tall - 1.7f, tall + 2.8f);
        // Tells crown from trunk by colour, so the whole crown gets one gradient across its
        // masses. With tall = 4 it runs from 2.3 to 6.8; at height 4.55 the share is 0.5, and the
        // power makes that about 0.41 of high. The clamp also keeps a negative number out of Pow,
        // which would give NaN.
        return tree.Paint((position, color) => color != low
            ? color
            : Color.Mix(low, high, MathF.Pow(Math.Clamp((position.Y - bottom) / (top - bottom), 0, 1), 1.3f)));
    }

    /// <summary>A slender tree of ragged skirts, one above the other.</summary>
    public static Shape Pine(Look look, int kind, int seed, bool isFar = false)
    {
        var (low, high) = look.Leaves[kind];
        var tall = 6f + Chance(seed, 0) * 3.4f;
        var wide = 1.5f + Chance(seed, 1) * 0.5f;
        var sides = isFar ? 5 : 8;
        var tree = Shape.Loft(isFar ? 3 : 5, new Ring(-0.3f, 0.3f, look.Timber), new Ring(tall * 0.5f, 0.12f, look.Timber)).Shade(-0.3f, 2);
        var tiers = isFar ? 3 : 4;
        for (var tier = 0; tier < tiers; tier++)
        {
            // The cast keeps this from being a division of integers. The value runs from 0 to
            // below 1, so even the highest skirt keeps some width.
            var part = (float)tier / tiers;
            // With tall = 8, wide = 2 and tier 2 of 4, part is 0.5, the skirt begins at 4.48 with
            // radius 1.18 and ends at 7.44. The next begins at 5.92, so the skirts overlap and
            // hide the trunk's end at half of tall.
            var (bottom, radius) = (tall * (0.2f + part * 0.72f), wide * (1 - part * 0.82f));
            var top = bottom + tall * (0.42f - part * 0.1f);
            // The first ring lies inside and above the rim, which makes the underside hollow; the
            // second is the rim itself and the third the tip.
            var skirt = Shape.Loft(
                sides,
                new Ring(bottom + radius * 0.28f, radius * 0.3f, low),
                new Ring(bottom, radius, Color.Mix(low, high, 0.35f + part * 0.5f)),
                new Ring(top, 0.02f, Color.Mix(low, high, 0.12f + part * 0.55f)));
            var turn = Chance(seed, 5 + tier) * 360;
            // Every other tip hangs lower and reaches further out.
            tree.Add(skirt.Bend(position =>
            {
                // Only the rim lies at bottom, so the inner ring and the tip are left alone. The
                // 0.01 allows for rounding.
                if (position.Y > bottom + 0.01f)
                    return position;
                // Turns the corner's angle back into its number around the rim. With 8 sides, an
                // angle of -90 degrees gives (-0.25 + 1) * 8 = 6, an even one. This works on the
                // skirt as lofted, which is why the random turn comes after the bend.
                var side = (int)MathF.Round((MathF.Atan2(position.Z, position.X) / MathF.Tau + 1) * sides);
                return side % 2 == 0 ? position * new Vector3(1.1f, 1, 1.1f) - new Vector3(0, radius * 0.16f, 0) : position * new Vector3(0.86f, 1, 0.86f);
            }).Turn(0, turn, 0));
        }
        return tree;
    }

    /// <summary>
    /// The paint replaces the colour by height, measured before the final move: darkest below about
    /// -0.53, full StoneTop from about 0.65. Moving first would make the rock lighter.
    /// </summary>
    public static Shape Rock(Look look, int seed, int detail = 1) => Shape.Ball(look.Stone, detail)
        .Roughen(0.34f, 1.25f, seed)
        .Scale(1, 0.72f, 0.85f)
        .Paint((position, color) => Color.Mix(Darker(look.Stone, 0.62f), look.StoneTop, Math.Clamp(position.Y * 0.85f + 0.45f, 0, 1)))
        .Move(0, 0.2f, 0);

    /// <summary>A flat stone in a path.</summary>
    public static Shape Slab(Look look, int seed)
    {
        var color = Color.Mix(look.Path, look.Stone, 0.3f + Chance(seed, 3) * 0.4f);
        // The two directions use different seeds, so the outline becomes uneven and not just
        // larger or smaller. The lower base in z, 0.72 against 1, makes the stone longer in x.
        return Shape.Loft(6, new Ring(-0.05f, 0.5f, Darker(color, 0.6f)), new Ring(0.035f, 0.46f, color))
            .Bend(position => position * new Vector3(1 + 0.25f * Noise.At(position * 2, seed), 1, 0.72f + 0.25f * Noise.At(position * 2, seed + 1)));
    }

    public static Shape Bush(Look look, int kind, int seed)
    {
        var (low, high) = look.Leaves[kind];
        // Painted after the move, so the gradient follows the height above the ground: dark at 0,
        // the full high colour from 1 upwards.
        return Shape.Ball(low).Roughen(0.3f, 2, seed).Scale(0.85f, 0.6f, 0.75f).Move(0, 0.35f, 0)
            .Paint((position, _) => Color.Mix(Darker(low, 0.75f), high, Math.Clamp(position.Y, 0, 1)));
    }

    /// <summary>Two storeys under a steep roof with a sweep, timber in its walls and light behind its windows.</summary>
    public static Shape House(Look look, float width = 5.4f, float depth = 6.4f, bool hasChimney = true)
    {
        var house = new Shape();
        var (wall, roof) = (2.9f, 3.1f);
        // The stone reaches from -0.8 to 0.5 and the plaster begins at 0.45, so no gap shows
        // between them. The plaster ends at 0.45 + 2.5 = 2.95, which is the eaves' height below.
        house.Add(Shape.Block(width + 0.3f, 1.3f, depth + 0.3f, look.Stone, 0.985f).Move(0, -0.8f, 0).Shade(-0.8f, 0.8f, 0.7f));
        house.Add(Shape.Block(width, wall - 0.4f, depth, look.Plaster, 1.02f).Move(0, 0.45f, 0).Shade(0.4f, 2.2f, 0.78f));
        var eaves = wall + 0.05f;
        // Gables between the walls and the roof.
        foreach (var end in (float[])[-1, 1])
        {
            var z = end * (depth / 2);
            Corner At(float x, float y) => new(new(x, y, z), look.Plaster);
            var gable = new Shape().Face(At(-width / 2, eaves - 0.1f), At(0, eaves + roof - 0.3f), At(width / 2, eaves - 0.1f));
            // The corners run the same way round at both ends, so one of the two would face
            // inwards. Adding the back makes each gable visible from either side.
            house.Add(gable, Back(gable));
        }
        house.Add(Roof(look, width, depth, eaves, roof));

        // Timber: posts, a belt, and braces on the front.
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            house.Add(Shape.Block(0.24f, wall - 0.2f, 0.24f, look.Timber).Move(x * (width / 2 + 0.02f), 0.4f, z * (depth / 2 + 0.02f)));
        foreach (var z in (float[])[-1, 1])
        {
            house.Add(Shape.Block(width + 0.2f, 0.2f, 0.2f, look.Timber).Move(0, eaves - 0.25f, z * (depth / 2 + 0.03f)));
            house.Add(Shape.Block(0.16f, roof - 0.7f, 0.12f, look.Timber).Move(0, eaves - 0.1f, z * (depth / 2 + 0.04f)));
            // The braces are tilted about their own foot before they are moved. The two lines
            // mirror each other in x and in the sign of the angle, so change them as a pair.
            house.Add(Shape.Block(0.14f, 1.5f, 0.1f, look.Timber).Turn(0, 0, 38).Move(width * 0.3f, eaves - 0.1f, z * (depth / 2 + 0.04f)));
            house.Add(Shape.Block(0.14f, 1.5f, 0.1f, look.Timber).Turn(0, 0, -38).Move(-width * 0.3f, eaves - 0.1f, z * (depth / 2 + 0.04f)));
        }

        // The front is at −z, so parts that stand out from it subtract. Frame, door and knob each
        // reach a little further than the one before, and the upper step's top, 0.12 + 0.28, meets
        // the door's foot at 0.4.
        var front = -depth / 2;
        house.Add(Shape.Block(1.15f, 2.05f, 0.14f, Darker(look.Timber, 0.8f)).Move(0, 0.4f, front - 0.02f));
        house.Add(Shape.Block(0.9f, 1.85f, 0.1f, Color.Mix(look.Timber, look.Cloth, 0.55f)).Move(0, 0.45f, front - 0.07f));
        house.Add(Shape.Block(0.1f, 0.1f, 0.08f, look.Trim).Move(0.3f, 1.25f, front - 0.14f));
        house.Add(Shape.Block(1.7f, 0.28f, 0.9f, look.StoneTop, 0.94f).Move(0, 0.12f, front - 0.5f));
        house.Add(Shape.Block(1.9f, 0.25f, 0.9f, look.StoneTop, 0.94f).Move(0, -0.1f, front - 0.75f));
        foreach (var side in (float[])[-1, 1])
        {
            house.Add(Window(look).Move(side * width * 0.32f, 1.3f, front));
            // A window is made facing −z; a turn of -90 for side 1 points it to +x, and the
            // opposite turn serves the other wall.
            house.Add(Window(look).Turn(0, side * -90, 0).Move(side * (width / 2 + 0.03f), 1.3f, -depth * 0.2f));
            house.Add(Window(look).Turn(0, side * -90, 0).Move(side * (width / 2 + 0.03f), 1.3f, depth * 0.22f));
        }
        if (hasChimney)
        {
            // The chimney begins at 0.9 above the eaves, which is beneath the slope at that place,
            // so its foot is hidden. Shading follows the move because its heights are those of the
            // finished house.
            house.Add(Shape.Block(0.8f, 3, 0.8f, look.Stone, 0.9f).Move(width * 0.24f, eaves + 0.9f, depth * 0.2f).Shade(eaves, eaves + 3.6f, 0.7f));
            house.Add(Shape.Block(0.95f, 0.22f, 0.95f, look.StoneTop).Move(width * 0.24f, eaves + 3.85f, depth * 0.2f));
        }
        return house;
    }

    /// <summary>Two towers with caps, an arch between them and the realm's colours on it.</summary>
    public static Shape Gate(Look look)
    {
        var gate = new Shape();
        foreach (var side in (float[])[-1, 1])
        {
            var x = side * 3.6f;
            gate.Add(Shape.Block(2.5f, 1.6f, 2.5f, Darker(look.Stone, 0.85f), 0.9f).Move(x, -0.6f, 0));
            gate.Add(Shape.Block(2, 5.2f, 2, look.Stone, 0.9f).Move(x, 0.9f, 0).Shade(0, 5, 0.72f));
            gate.Add(Shape.Block(2.3f, 0.4f, 2.3f, look.StoneTop).Move(x, 6, 0));
            gate.Add(Shape.Block(2, 0.9f, 2, look.Stone).Move(x, 6.4f, 0));
            // A loft of four sides has its corners where the tower has its faces, so it is turned
            // by 45 degrees to line up. This must happen before the move to x, or the cap would
            // leave its tower.
            gate.Add(Shape.Loft(4, new Ring(7.2f, 2.05f, look.Roof), new Ring(7.9f, 1.25f, look.Roof), new Ring(10.2f, 0.03f, look.RoofLight)).Turn(0, 45, 0).Move(x, 0, 0));
            gate.Add(Shape.Ball(look.Trim, 0).Scale(0.2f).Move(x, 10.25f, 0));
            gate.Add(Shape.Block(0.4f, 0.9f, 0.1f, Look.Hex("D88038")).Glow().Move(x, 3.9f, -0.96f));
            gate.Add(Flag(look, 1.15f, 3).Move(x, 5.7f, -1.12f), Flag(look, 1.15f, 3).Turn(0, 180, 0).Move(x, 5.7f, 1.12f));
        }
        // The arch, in stones.
        for (var i = 0; i <= 8; i++)
        {
            // Goes from 0 on the right over a quarter turn at i = 4 to a half turn on the left,
            // nine stones in all.
            var angle = MathF.PI * (i + 0.0f) / 8;
            // Each stone is turned to point outwards and set on a flattened arc, 2.55 wide to each
            // side and 1.7 high. For i = 2 the angle is 45 degrees, the turn -45, and the stone
            // sits at x = 1.8, y = 4.7. The arc ends close to the towers' inner faces at 2.6.
            var stone = Shape.Block(1.15f, 1.05f, 1.5f, i % 2 == 0 ? look.Stone : look.StoneTop, 1.12f)
                .Turn(0, 0, angle * Angles.ToDegrees - 90)
                .Move(MathF.Cos(angle) * 2.55f, 3.5f + MathF.Sin(angle) * 1.7f, 0);
            gate.Add(stone);
        }
        gate.Add(Shape.Block(5.4f, 0.7f, 1.7f, look.Stone).Move(0, 5.95f, 0));
        gate.Add(Shape.Block(5.8f, 0.25f, 1.95f, look.StoneTop).Move(0, 6.6f, 0));
        gate.Add(Emblem(look).Scale(0.95f).Move(0, 6.2f, -0.95f), Emblem(look).Scale(0.95f).Turn(0, 180, 0).Move(0, 6.2f, 0.95f));
        return gate;
    }

    /// <summary>
    /// The flag's origin is its upper edge, so it is moved to the crossbar's height of 4.8, and a
    /// little forward to hang clear of pole and bar.
    /// </summary>
    public static Shape Banner(Look look) => Shape.Loft(6, new Ring(-0.3f, 0.09f, look.Timber), new Ring(5.2f, 0.06f, look.Timber))
        .Add(
            Shape.Ball(look.Trim, 0).Scale(0.14f, 0.2f, 0.14f).Move(0, 5.3f, 0),
            Shape.Block(1.5f, 0.09f, 0.09f, look.Timber).Move(0, 4.8f, -0.06f),
            Flag(look, 1.3f, 3.2f).Move(0, 4.8f, -0.14f),
            Shape.Block(0.7f, 0.3f, 0.7f, look.Stone, 0.7f).Move(0, -0.08f, 0));

    /// <summary>
    /// Lantern, tray and cap share x = 0.6, where they hang under the arm; move them together. Only
    /// the lantern glows, as Glow is called before it joins the post.
    /// </summary>
    public static Shape Lamp(Look look) => Shape.Loft(6, new Ring(-0.2f, 0.2f, look.Stone), new Ring(0.3f, 0.16f, look.Stone), new Ring(0.35f, 0.07f, look.Timber), new Ring(2.9f, 0.055f, look.Timber))
        .Add(
            Shape.Block(0.8f, 0.08f, 0.08f, look.Timber).Move(0.3f, 2.85f, 0),
            Shape.Block(0.3f, 0.06f, 0.3f, look.Trim).Move(0.6f, 2.2f, 0),
            Shape.Block(0.22f, 0.36f, 0.22f, Look.Hex("E09048"), 1.15f).Glow().Move(0.6f, 2.26f, 0),
            Shape.Loft(4, new Ring(2.62f, 0.25f, look.Trim), new Ring(2.84f, 0.03f, look.Trim)).Turn(0, 45, 0).Move(0.6f, 0, 0));

    public static Shape Well(Look look)
    {
        var well = new Shape();
        for (var row = 0; row < 3; row++)
        {
            for (var i = 0; i < 10; i++)
            {
                // Ten stones at 36 degrees each make a ring, and each row starts 18 degrees on, so
                // the joints don't line up. The stone is moved out first and then turned about the
                // middle.
                var angle = (i + row * 0.5f) * 36;
                var color = Color.Mix(look.Stone, look.StoneTop, Chance(row, i));
                well.Add(Shape.Block(0.68f, 0.31f, 0.34f, color, 0.95f).Move(0, row * 0.32f, 1).Turn(0, angle, 0));
            }
        }
        // The water's radius of 0.95 goes past the stones' inner faces at 0.83, so its edge is
        // hidden in the ring.
        well.Add(Shape.Loft(10, new Ring(0.3f, 0.95f, Look.Hex("16343E")), new Ring(0.5f, 0.95f, Look.Hex("2A5A66"))));
        foreach (var side in (float[])[-1, 1])
            well.Add(Shape.Block(0.16f, 2.5f, 0.16f, look.Timber).Move(side * 1.05f, 0, 0));
        // The axle is made upright and laid along x. Its height of 1.85 is where the rope's upper
        // end is, and the rope's lower end at 1.15 is the bucket's rim.
        well.Add(Shape.Loft(6, new Ring(-1.1f, 0.09f, look.Timber), new Ring(1.1f, 0.09f, look.Timber)).Turn(0, 0, 90).Move(0, 1.85f, 0));
        well.Add(Roof(look, 2.5f, 1.7f, 2.35f, 0.95f, overhang: 0.25f, thickness: 0.1f));
        well.Add(Shape.Loft(6, new Ring(1.15f, 0.015f, look.Plaster), new Ring(1.85f, 0.015f, look.Plaster)));
        well.Add(Shape.Loft(7, new Ring(0.85f, 0.13f, look.Timber), new Ring(1.15f, 0.17f, look.Timber)));
        return well;
    }

    /// <summary>A wall of big stones, four metres long.</summary>
    public static Shape Wall(Look look, int seed = 0)
    {
        var wall = Shape.Block(4.1f, 1.5f, 0.62f, look.Stone, 0.97f).Move(0, -0.5f, 0).Shade(-0.3f, 1, 0.7f);
        for (var i = 0; i < 5; i++)
        {
            // Height, colour and turn draw from the numbers 0 to 4, 9 to 13 and 20 to 24. More
            // than nine stones would make heights and colours share draws.
            var height = 0.34f + Chance(seed, i) * 0.14f;
            wall.Add(Shape.Block(0.8f, height, 0.8f, Color.Mix(look.Stone, look.StoneTop, 0.4f + Chance(seed, 9 + i) * 0.6f), 0.9f)
                .Turn(0, (Chance(seed, 20 + i) - 0.5f) * 9, 0).Move(i * 0.82f - 1.64f, 0.98f, 0));
        }
        return wall;
    }

    /// <summary>Three metres of posts and rails.</summary>
    public static Shape Fence(Look look, int seed = 0)
    {
        var fence = new Shape();
        for (var i = 0; i < 3; i++)
            fence.Add(Shape.Block(0.15f, 1.25f + Chance(seed, i) * 0.15f, 0.15f, look.Timber, 0.8f).Turn(0, 0, (Chance(seed, 5 + i) - 0.5f) * 6).Move(i * 1.5f - 1.5f, -0.25f, 0));
        // Both rails use draw 11, so they tilt by the same angle and stay parallel.
        foreach (var height in (float[])[0.4f, 0.78f])
            fence.Add(Shape.Block(3.2f, 0.11f, 0.07f, Color.Mix(look.Timber, look.Plaster, 0.18f)).Turn(0, 0, (Chance(seed, 11) - 0.5f) * 3).Move(0, height, -0.09f));
        return fence;
    }

    /// <summary>A market stall with a striped roof of cloth.</summary>
    public static Shape Stall(Look look)
    {
        var stall = Shape.Block(2.6f, 0.95f, 0.9f, look.Timber).Add(Shape.Block(2.8f, 0.1f, 1.1f, Color.Mix(look.Timber, look.Plaster, 0.3f)).Move(0, 0.95f, 0));
        // Here z is 0 for the front posts and 1 for the rear ones. Subtracting z * -0.4 adds 0.4,
        // so the posts are 2.5 high in front and 2.9 behind, to follow the roof's slope.
        foreach (var (x, z) in ((float, float)[])[(-1, 0), (1, 0), (-1, 1), (1, 1)])
            stall.Add(Shape.Block(0.1f, 2.5f - z * -0.4f, 0.1f, look.Timber).Move(x * 1.35f, 0, z * 1.4f - 0.5f));
        for (var i = 0; i < 6; i++)
        {
            var color = i % 2 == 0 ? look.Cloth : look.Plaster;
            var strip = Shape.Block(0.5f, 0.06f, 2.5f, color).Turn(-12, 0, 0).Move(i * 0.5f - 1.25f, 2.65f, 0.15f);
            // Turning the block by 180 degrees makes it hang down from 2.44, with its narrow end
            // lowest. It sits at z = -1.06, by the strip's front edge; a new slope or length of
            // the roof needs new values here.
            stall.Add(strip, Shape.Block(0.5f, 0.28f, 0.04f, color, 0.75f).Turn(180, 0, 0).Move(i * 0.5f - 1.25f, 2.44f, -1.06f));
        }
        for (var i = 0; i < 9; i++)
        {
            var color = (i % 3) switch { 0 => look.Flower, 1 => look.Leaves[0].High, _ => look.Cloth };
            stall.Add(Shape.Ball(color, 0).Scale(0.13f).Move(i * 0.26f - 1.05f, 1.13f + i % 2 * 0.05f, (i % 2 - 0.5f) * 0.4f));
        }
        return stall;
    }

    /// <summary>
    /// Rings of wood and hoop lie only 0.01 to 0.02 apart where they meet, so the change of colour
    /// stays a sharp line and isn't spread along the staves.
    /// </summary>
    public static Shape Barrel(Look look) => Shape.Loft(
        9,
        new Ring(0, 0.29f, look.Timber), new Ring(0.18f, 0.35f, look.Timber), new Ring(0.2f, 0.37f, look.Stone), new Ring(0.27f, 0.38f, look.Stone),
        new Ring(0.28f, 0.37f, look.Timber), new Ring(0.62f, 0.37f, look.Timber), new Ring(0.63f, 0.38f, look.Stone), new Ring(0.7f, 0.37f, look.Stone),
        new Ring(0.71f, 0.35f, look.Timber), new Ring(0.88f, 0.29f, Color.Mix(look.Timber, look.Plaster, 0.35f)));

    public static Shape Crate(Look look)
    {
        var crate = Shape.Block(0.72f, 0.72f, 0.72f, Color.Mix(look.Timber, look.Plaster, 0.3f)).Move(0, 0.03f, 0);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            crate.Add(Shape.Block(0.1f, 0.78f, 0.1f, look.Timber).Move(x * 0.35f, 0, z * 0.35f));
        // The upper band ends at 0.68 + 0.1 = 0.78, level with the corner posts.
        foreach (var height in (float[])[0, 0.68f])
            crate.Add(Shape.Block(0.8f, 0.1f, 0.8f, look.Timber).Move(0, height, 0));
        return crate;
    }

    /// <summary>A ring of stones around burning logs.</summary>
    public static Shape Fire(Look look)
    {
        var fire = new Shape();
        for (var i = 0; i < 9; i++)
            fire.Add(Rock(look, i, 0).Scale(0.2f).Move(0, 0, 0.72f).Turn(0, i * 40, 0));
        for (var i = 0; i < 5; i++)
        {
            // The first turn leans the log by 32 degrees, which carries its end about 0.5
            // sideways; the move by -0.5 brings that end over the middle. The last turn spreads
            // five such logs around the fire, their burnt ends together.
            fire.Add(Shape.Loft(5, new Ring(0, 0.09f, look.Timber), new Ring(0.95f, 0.07f, Darker(look.Timber, 0.4f))).Turn(32, 0, 0).Move(0, 0, -0.5f).Turn(0, i * 72, 0));
        }
        return fire.Add(
            Shape.Ball(Look.Hex("FF9030"), 0).Scale(0.26f, 0.2f, 0.26f).Move(0, 0.2f, 0).Glow(),
            Shape.Loft(5, new Ring(0.2f, 0.2f, Look.Hex("FF8020")), new Ring(0.5f, 0.16f, Look.Hex("FFA040")), new Ring(1.05f, 0.01f, Look.Hex("FFE080"))).Glow());
    }

    /// <summary>Standing stones with a light of their own, where the realm's people come together.</summary>
    public static Shape Shrine(Look look)
    {
        var shrine = Shape.Loft(10, new Ring(-0.3f, 2.3f, look.Stone), new Ring(0.18f, 2.2f, look.StoneTop), new Ring(0.2f, 1.75f, look.Stone), new Ring(0.42f, 1.65f, look.StoneTop));
        shrine.Add(Shape.Loft(6, new Ring(0.4f, 0.6f, look.Stone), new Ring(0.9f, 0.42f, look.Stone), new Ring(2.2f, 0.36f, look.Stone), new Ring(2.35f, 0.62f, look.StoneTop), new Ring(2.55f, 0.58f, look.StoneTop)));
        // The crystal starts at 2.75 while the pillar ends at 2.55, so it floats 0.2 above it.
        shrine.Add(Shape.Loft(5, new Ring(2.75f, 0.02f, look.Trim), new Ring(3.25f, 0.32f, look.Trim), new Ring(4.1f, 0.02f, Color.Mix(look.Trim, Color.White, 0.4f))).Glow());
        return shrine.Add(Emblem(look).Scale(0.42f).Move(0, 1.55f, -0.48f));
    }

    public static Shape Sign(Look look) => Shape.Block(0.14f, 2, 0.14f, look.Timber).Move(0, -0.2f, 0).Add(
        Shape.Block(1.1f, 0.3f, 0.08f, Color.Mix(look.Timber, look.Plaster, 0.4f)).Turn(0, 8, 3).Move(0.25f, 1.3f, -0.1f),
        Shape.Block(0.95f, 0.28f, 0.08f, Color.Mix(look.Timber, look.Plaster, 0.3f)).Turn(0, -14, -2).Move(-0.2f, 0.9f, -0.1f));

    /// <summary>The realm's mark: a flame over a mountain, or a leaf.</summary>
    public static Shape Emblem(Look look)
    {
        var emblem = new Shape();
        (float X, float Y)[] outline = look.Realm == Look.Tarsk.Realm
            ? [(0, 1), (0.82f, -0.62f), (0.36f, -0.62f), (0, 0.1f), (-0.36f, -0.62f), (-0.82f, -0.62f)]
            : [(0, 1.05f), (0.34f, 0.5f), (0.62f, 0.1f), (0.34f, -0.3f), (0, -0.95f), (-0.34f, -0.3f), (-0.62f, 0.1f), (-0.34f, 0.5f)];
        Corner At((float X, float Y) point, float z) => new(new(point.X, point.Y, z), look.Trim);
        var center = (0f, look.Realm == Look.Tarsk.Realm ? 0.35f : 0.1f);
        for (var i = 0; i < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            // Each edge of the outline forms a triangle with the centre, which stands out further
            // towards −z, so the mark is a shallow relief. The modulo above closes the outline. A
            // new outline needs a centre from which every edge can be seen.
            var side = new Shape().Face(At(from, -0.05f), At(to, -0.05f), At(center, -0.16f));
            emblem.Add(side, Back(side));
        }
        return emblem;
    }

    /// <summary>A hanging cloth with a swallow tail, hung at its upper edge.</summary>
    public static Shape Flag(Look look, float width, float length)
    {
        var flag = Shape.Cloth(4, 6, (u, v) =>
        {
            // Only the last row of the cloth is cut: its corners drop by 0.25 * 0.28 = 0.07 of the
            // length and its middle rises by 0.056.
            var tail = v > 0.99f ? MathF.Abs(u - 0.5f) * 0.9f - 0.2f : 0;
            // The factor v makes the wave grow downwards from nothing, so the upper edge stays
            // straight against its bar.
            var wave = MathF.Sin(v * 5 + u * 2) * 0.07f * v;
            var isEdge = u is < 0.01f or > 0.99f;
            return new(new((u - 0.5f) * width, -(v + tail * 0.28f) * length, wave), Color.Mix(isEdge ? look.ClothDark : look.Cloth, look.ClothDark, v * 0.45f));
        });
        // The emblem hangs on the −z side alone, in front of the waves, so a flag seen from behind
        // has to be turned as a whole.
        return flag.Add(Emblem(look).Scale(width * 0.34f).Move(0, -length * 0.42f, -0.1f));
    }

    /// <summary>A gable roof whose slopes sweep outwards, in rows of shingles.</summary>
    private static Shape Roof(Look look, float width, float depth, float eaves, float height, float overhang = 0.7f, float thickness = 0.2f)
    {
        var roof = new Shape();
        const int Rows = 5;
        foreach (var side in (float[])[-1, 1])
        {
            for (var row = 0; row < Rows; row++)
            {
                // The lower and upper edge of this row, as seen from the side. Part 0 is the eaves
                // and 1 the ridge.
                var (from, to) = (At(row / (float)Rows), At((row + 1f) / Rows));
                var color = Color.Mix(look.Roof, look.RoofLight, row / (float)Rows * 0.8f + row % 2 * 0.2f);
                // Lower rows reach further past the gables, by 0.14 for the first down to 0.028
                // for the last, so the ends are stepped.
                var reach = depth / 2 + overhang + (1 - row / (float)Rows) * 0.14f;
                // Each row lies a little over the one below it.
                var lift = new Vector3(side * 0.06f, thickness * 0.45f, 0);
                // Here up counts in steps of lift: 0 is the underside, 1 the top at the upper edge
                // and 2.2 the top at the lower edge. As 2.2 is more than 1, a row's lower edge
                // stands over the upper edge of the one beneath.
                Corner Lay(Vector2 point, float z, float up) => new(new Vector3(side * point.X, point.Y, z) + lift * up, color);
                // The four quads are the top, the lower edge and the two ends. The upper edge has
                // none, as the next row or the ridge covers it.
                var strip = new Shape()
                    .Quad(Lay(from, -reach, 2.2f), Lay(from, reach, 2.2f), Lay(to, reach, 1), Lay(to, -reach, 1))
                    .Quad(Lay(from, -reach, 0), Lay(from, reach, 0), Lay(from, reach, 2.2f), Lay(from, -reach, 2.2f))
                    .Quad(Lay(from, -reach, 0), Lay(from, -reach, 2.2f), Lay(to, -reach, 1), Lay(to, -reach, 0))
                    .Quad(Lay(from, reach, 2.2f), Lay(from, reach, 0), Lay(to, reach, 0), Lay(to, reach, 1));
                // Kept as a shape of its own so that the darkening touches the underside alone.
                var below = new Shape().Quad(Lay(from, -reach, 0), Lay(to, -reach, 0), Lay(to, reach, 0), Lay(from, reach, 0)).Paint((_, color) => Darker(color, 0.5f));
                roof.Add(strip, below);
            }
        }
        // Mirroring by side reverses the winding on one slope, so each face also gets its back.
        // Back reads the roof before anything is added to it, and the ridge beam, a closed block,
        // comes after and isn't doubled.
        return roof.Add(Back(roof)).Add(Shape.Block(0.26f, 0.24f, depth + overhang * 2 + 0.2f, look.RoofLight).Move(0, eaves + height - 0.02f, 0));

        // Gives x and height for a share of the way up. The power makes the slope flatter at the
        // eaves and steeper at the ridge. For the default House, part 0 gives (3.23, 2.71), 0.5
        // gives (1.61, 4.14) and 1 gives (0, 6.05).
        Vector2 At(float part) => new(
            float.Lerp(width / 2 + overhang * 0.75f, 0, part),
            eaves - overhang * 0.35f + (height + overhang * 0.35f) * MathF.Pow(part, 1.22f));
    }

    /// <summary>The other side of each face, for what is open or has no inside.</summary>
    private static Shape Back(Shape shape)
    {
        var back = new Shape();
        // Corners come in threes, one triangle each, and swapping the second and third reverses
        // the way it faces. A count that isn't a multiple of three would run past the end. The
        // given shape is left as it is.
        for (var i = 0; i < shape.Corners.Count; i += 3)
            back.Corners.AddRange([shape.Corners[i], shape.Corners[i + 2], shape.Corners[i + 1]]);
        return back;
    }

    /// <summary>
    /// Faces −z, with its origin near the lower edge, so callers move it to the height of the sill.
    /// The panes are 0.34 wide at 0.2 to each side, which leaves a bar of 0.06 between them.
    /// </summary>
    private static Shape Window(Look look) => Shape.Block(0.95f, 1.1f, 0.1f, look.Timber).Move(0, -0.05f, -0.02f).Add(
        Shape.Block(0.34f, 0.86f, 0.06f, Look.Hex("D07C3C")).Glow().Move(-0.2f, 0.07f, -0.07f),
        Shape.Block(0.34f, 0.86f, 0.06f, Look.Hex("D07C3C")).Glow().Move(0.2f, 0.07f, -0.07f),
        Shape.Block(1.1f, 0.1f, 0.22f, look.Timber).Move(0, -0.12f, -0.08f));

    /// <summary>
    /// Scales each channel without a limit, so a factor above 1 makes the colour lighter, as some
    /// logs of Palisade do.
    /// </summary>
    public static Color Darker(Color color, float by) => new(color.R * by, color.G * by, color.B * by);

    /// <summary>
    /// The number selects one of many draws for a seed; reusing it in a builder ties two traits
    /// together. Callers count on a result from 0 to 1, such as where they subtract 0.5 to centre
    /// it.
    /// </summary>
    public static float Chance(int seed, int number) => Noise.Hash(seed, number, 17, 3);
}
