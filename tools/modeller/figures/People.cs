/*
 * Lists the two-legged monsters, each with a function that builds its shape and one that builds
 * its moves, so that filling the list builds neither. Shapes come either from Figure, dressed
 * through variations of Villager, or from loose tubes, eggs, blocks and spikes hung on the same
 * bones. Side pieces are modelled for +x alone and doubled by Paired, while what lies in the
 * middle or belongs to one hand is added outside it. Fighter gives every monster its common moves,
 * and KingsMoves adds to them for the giants.
 */
using static Modeller.Blows;

namespace Modeller;

/// <summary>The monsters that walk on two legs.</summary>
public static class People
{
    private static readonly Hero Villager = new("", Look.Tarsk)
    {
        Leather = Look.Hex("6A4A32"),
        Metal = Look.Hex("7A5A40"),
        Hair = Hairs.Men[4],
        Arms = Weapons.None,
        HasPlate = false,
        HasCape = false,
        HasEmblem = false,
    };

    private static readonly Stance Hunched = Moves.Ready.Low(0.16f) with { Lean = 22 };
    /// <summary>
    /// Twist goes back from Ready's 14 to 0 and the feet mirror each other, 0.24 to either side, so
    /// the giants stand square instead of with one shoulder ahead.
    /// </summary>
    private static readonly Stance Hulking = Moves.Ready.Both(new(78, 35, -95, -22)) with { Lean = 12, Twist = 0, FootL = new(0.24f, 0, 0.08f), FootR = new(0.24f, 0, -0.08f) };

    public static readonly Monster[] Monsters =
    [
        new("CinderGoblin", Figure.Rig, 0.68f, Goblin, () => Fighter(Hunched, "Humanoid", 0.85f, Cut(Hunched, 30).Stretched(2), Cut(Hunched, 15, isLeft: true).Stretched(2.4f))),
        new("Bandit", Figure.Rig, 1, Bandit, () => Fighter(Moves.Ready, "Humanoid", 1.1f, Cut(Moves.Ready, 55).Stretched(2), Whirl(Moves.Ready, 2).Stretched(1.6f))),
        new("SlagGolem", Figure.Rig, 1.45f, Golem, () => Fighter(Hulking, "Stone", 1.5f, Punch(Hulking).Stretched(2.6f), Smash(Hulking, wrist: -90).Stretched(2))),
        new("HollowKing_1", Figure.Rig, 2.2f, static () => TreeGiant(isAngry: false), KingsMoves),
        new("HollowKing_2", Figure.Rig, 2.35f, static () => TreeGiant(isAngry: true), KingsMoves),
        new("SlagTyrant_1", Figure.Rig, 2.2f, static () => Tyrant(isMolten: false), KingsMoves),
        new("SlagTyrant_2", Figure.Rig, 2.35f, static () => Tyrant(isMolten: true), KingsMoves),
        new("PaleQueen_1", Figure.Rig, 2.2f, static () => Queen("B8FFE8"), KingsMoves),
        new("PaleQueen_2", Figure.Rig, 2.35f, static () => Queen("E070FF"), KingsMoves),
    ];

    private static Look Dressed(string cloth, string dark) => Look.Tarsk with { Cloth = Look.Hex(cloth), ClothDark = Look.Hex(dark) };

    /// <summary>
    /// Takes a Hero so that Speakers can use it where a weapon function is expected. The block
    /// stands on its base, so its top is at 1.02 + 0.5 = 1.52, and the roll, with its underside at
    /// 1.59 - 0.08 = 1.51, rests on it without a gap.
    /// </summary>
    public static Shape Pack(Hero hero) => Shape.Block(0.4f, 0.5f, 0.26f, hero.Leather, 0.85f, Bones.Chest).Move(0, 1.02f, -0.27f)
        .Add(Shape.Tube(7, hero.Look.Plaster, new(-0.26f, 1.59f, -0.27f, 0.08f, Bones.Chest), new(0.26f, 1.59f, -0.27f, 0.08f, Bones.Chest)));

    /// <summary>
    /// Idle, blows and falls start from the guard given here, so attack and skills should be built
    /// on the same one, or the figure jumps between moves. Kind completes the name of the death
    /// sound: "Stone" gives SFX#Fight#DieStone.
    /// </summary>
    private static (string, Move)[] Fighter(Stance guard, string kind, float pace, Move attack, params Move[] skills) =>
    [
        ("Idle", Moves.Breathing(guard, 2)),
        ("Walk", Moves.Walk.Stretched(pace)),
        ("Move", Moves.Run.Stretched(pace)),
        .. Moves.Reactions(guard, $"SFX#Fight#Die{kind}"),
        .. Monster.Actions(attack, skills),
    ];

    private static (string, Move)[] KingsMoves() =>
    [
        .. Fighter(Hulking, "Stone", 2, Cut(Hulking, 75).Stretched(3), Smash(Hulking, wrist: -90).Stretched(2.2f), Stomp(Hulking).Stretched(1.3f), Summon(Hulking, 1.3f, wrist: -90)),
        ("SkillFury", Roar(Hulking).Stretched(1.8f)),
    ];

    /// <summary>
    /// The red egg is a mask: it spans 1.58 to 1.69 in height, from the chin to below the eyes, and
    /// reaches z 0.145, ahead of the face at about 0.11.
    /// </summary>
    private static Shape Bandit() => Figure.Whole(Villager with { Look = Dressed("5C5448", "2C2A2C"), HairColor = Look.Hex("201C1C"), HasPlate = true, HasCape = true, Arms = Weapons.Sabre })
        .Add(Shape.Egg(new(0, 1.635f, 0.045f), new(0.09f, 0.055f, 0.1f), Look.Hex("A82828"), Bones.Head));

    private static Shape Goblin()
    {
        var skin = Look.Hex("7C8C48");
        // Body brings no head, unlike Whole, so the skull, nose, ears and teeth below are all the
        // head there is.
        var body = Figure.Body(Villager with { Look = Dressed("6A4630", "34261E"), Leather = Look.Hex("56602E"), Build = 1.2f, Arms = Weapons.Club });
        var half = new Shape().Add(
            Shape.Spike(new(0.16f, 1.74f, 0), new(0.48f, 1.88f, -0.08f), 0.075f, skin, Bones.Head),
            Shape.Spike(new(0.07f, 1.6f, 0.19f), new(0.085f, 1.69f, 0.23f), 0.02f, Color.White, Bones.Head),
            Monster.Eye(new(0.085f, 1.76f, 0.195f), 0.036f, Look.Hex("FFC030")));
        return body.Add(
            Shape.Egg(new(0, 1.71f, 0.04f), new(0.21f, 0.19f, 0.19f), skin, Bones.Head),
            Shape.Spike(new(0, 1.72f, 0.19f), new(0, 1.65f, 0.36f), 0.05f, skin, Bones.Head),
            Shape.Spike(new(0, 1.84f, 0), new(0, 2.04f, -0.1f), 0.09f, Look.Hex("C8481C"), Bones.Head),
            half.Paired());
    }

    /// <summary>Boulders on glowing joints.</summary>
    /// <summary>A golem in black iron, with horns and a hammer.</summary>
    private static Shape Tyrant(bool isMolten)
    {
        var (iron, heat) = (Look.Hex("34343C"), Look.Hex(isMolten ? "FFE070" : "FF8A28"));
        // Kept out of half, since Paired would put a second hammer in the left hand. The glowing
        // band is 0.02 larger than the hammer's head in width and depth, so 0.01 of it stands out
        // on each side.
        var hammer = Shape.Block(0.36f, 0.3f, 0.3f, iron, 1, Bones.HandR).Move(0.37f, 0.62f, 0.62f).Add(
            Shape.Tube(5, iron, new(0.37f, 0.77f, -0.2f, 0.035f, Bones.HandR), new(0.37f, 0.77f, 0.6f, 0.035f, Bones.HandR)),
            Shape.Block(0.38f, 0.08f, 0.32f, heat, 1, Bones.HandR).Move(0.37f, 0.73f, 0.62f).Glow());
        var half = Shape.Egg(new(0.36f, 1.55f, 0), new(0.24f, 0.13f, 0.22f), iron, Bones.ArmR).Add(
            Shape.Spike(new(0.08f, 1.74f, 0.02f), new(0.24f, 2.02f, 0.08f), 0.05f, heat, Bones.Head).Glow(),
            Shape.Spike(new(0.14f, 1.45f, -0.2f), new(0.24f, 1.95f, -0.42f), 0.09f, iron, Bones.Chest));
        // Paint runs before hammer, horns and crown are added, so only the golem's own pieces take
        // the orange; where the noise is above 0.1, their colour moves 70 percent towards it.
        var body = Golem().Paint((place, color) => isMolten && Noise.At(place * 9) > 0.1f ? Color.Mix(color, Look.Hex("FF5010"), 0.7f) : color);
        return body.Add(hammer, half.Paired(), Crown(1.74f, heat));
    }

    /// <summary>A tall figure in white, with a collar of dead roots.</summary>
    private static Shape Queen(string light)
    {
        var (bone, glow) = (Look.Hex("D8DCD0"), Look.Hex(light));
        var gown = Shape.Loft(10, new Ring(0.22f, 0.42f, Look.Hex("6C8488")), new Ring(1.02f, 0.17f, bone)).Change(static corner => corner with { Pull = Bones.Hips });
        var half = Monster.Eye(new(0.04f, 1.68f, 0.1f), 0.02f, glow);
        foreach (var spread in (float[])[0.2f, 0.45f, 0.7f])
        {
            // The farther out, the lower: spreads of 0.2, 0.45 and 0.7 put the tips at 2.14, 1.94
            // and 1.74, which makes a fan behind the head.
            var tip = new Vector3(spread, 2.3f - spread * 0.8f, -0.3f);
            half.Add(Shape.Spike(new(0.06f, 1.35f, -0.12f), tip, 0.045f, Look.Hex("8C8878"), Bones.Chest), Shape.Egg(tip, new(0.04f), glow, Bones.Chest, 0).Glow());
        }

        return Figure.Whole(Villager with { Look = Dressed("C8D4D4", "5C747C"), HairColor = Color.White, Face = Faces.Women[3], Hair = Hairs.Women[0], HasCape = true, Arms = Weapons.Sabre })
            .Paint(static (_, color) => Color.Mix(color, Look.Hex("D0E8EC"), 0.45f)).Add(gown, half.Paired(), Crown(1.78f, glow));
    }

    /// <summary>
    /// Height is that of the crown's base, so the tips end 0.2 above it. Seven spikes stand about
    /// 51 degrees apart, the first at the front, and lean outwards from a radius of 0.09 to 0.13.
    /// </summary>
    private static Shape Crown(float height, Color color) => new Shape().Add(
    [
        .. Enumerable.Range(0, 7).Select(i => new Vector3(MathF.Sin(i * MathF.Tau / 7), 0, MathF.Cos(i * MathF.Tau / 7)))
            .Select(side => Shape.Spike(side * 0.09f + Vector3.UnitY * height, side * 0.13f + Vector3.UnitY * (height + 0.2f), 0.028f, color, Bones.Head).Glow()),
    ]);

    private static Shape Golem()
    {
        var (stone, lava) = (Look.Hex("5E5258"), Look.Hex("FF6A20"));
        Shape Rock(float x, float y, float width, float height, Bones bone) =>
            Shape.Egg(new(x, y, 0), new(width, height, width * 0.9f), stone, bone).Roughen(0.035f, 7, (int)bone);
        Shape Ember(float x, float y, float z, float radius, Bones bone) => Shape.Egg(new(x, y, z), new(radius), lava, bone, 0).Glow();
        // Neighbours overlap, so no gap shows at rest: the elbow's ember spans 1.04 to 1.24,
        // between a rock that reaches down to 1.12 and one that reaches up to 1.16.
        var half = new Shape().Add(
            Rock(0.33f, 1.48f, 0.18f, 0.16f, Bones.ArmR), Rock(0.33f, 1.27f, 0.11f, 0.15f, Bones.ArmR), Ember(0.33f, 1.14f, 0, 0.1f, Bones.ForearmR),
            Rock(0.36f, 1, 0.14f, 0.16f, Bones.ForearmR), Rock(0.37f, 0.77f, 0.17f, 0.15f, Bones.HandR),
            Rock(0.15f, 0.73f, 0.14f, 0.22f, Bones.ThighR), Ember(0.15f, 0.52f, 0.01f, 0.11f, Bones.ShinR), Rock(0.16f, 0.32f, 0.15f, 0.2f, Bones.ShinR),
            Shape.Block(0.26f, 0.15f, 0.36f, stone, 0.75f, Bones.FootR).Move(0.16f, 0, 0.04f),
            Shape.Spike(new(0.33f, 1.56f, -0.03f), new(0.44f, 1.84f, -0.1f), 0.07f, lava, Bones.ArmR).Glow(),
            Monster.Eye(new(0.05f, 1.68f, 0.11f), 0.028f, lava));
        return half.Paired().Add(
            Rock(0, 0.96f, 0.22f, 0.13f, Bones.Hips), Ember(0, 1.1f, 0, 0.18f, Bones.Spine), Rock(0, 1.35f, 0.3f, 0.25f, Bones.Chest),
            Ember(0, 1.36f, 0.23f, 0.08f, Bones.Chest), Rock(0, 1.66f, 0.13f, 0.13f, Bones.Head)).Shade(0, 1.6f, 0.7f);
    }

    private static Shape TreeGiant(bool isAngry)
    {
        var (bark, leaves, light) = isAngry ? (Look.Hex("6A5058"), Look.Hex("B83A48"), Look.Hex("FF5040")) : (Look.Hex("6E5238"), Look.Hex("4E9A4C"), Look.Hex("B0F060"));
        // Elbows and knees are pulled by two bones at once, so the bark bends there instead of
        // folding sharply; the golem does without, as its rocks are separate pieces.
        var half = new Shape().Add(
            Shape.Tube(6, bark, new(0.15f, 1.45f, 0, 0.11f, Bones.Chest), new(0.3f, 1.38f, 0, 0.1f, Bones.ArmR), new(0.33f, 1.15f, 0, 0.07f, Pull.Between(Bones.ArmR, Bones.ForearmR)), new(0.35f, 0.85f, 0, 0.11f, Bones.ForearmR)),
            Shape.Tube(6, bark, new(0.1f, 1, 0, 0.14f, Bones.Hips), new(0.13f, 0.52f, 0.01f, 0.1f, Pull.Between(Bones.ThighR, Bones.ShinR)), new(0.14f, 0.15f, 0, 0.12f, Bones.ShinR), new(0.14f, 0, 0, 0.17f, Bones.FootR)),
            Shape.Spike(new(0.08f, 1.75f, 0), new(0.34f, 2.15f, 0), 0.05f, bark, Bones.Head),
            Shape.Spike(new(0.2f, 1.93f, 0), new(0.12f, 2.2f, 0.06f), 0.03f, bark, Bones.Head),
            Monster.Eye(new(0.065f, 1.66f, 0.14f), 0.03f, light));
        for (var i = -1; i <= 1; i++)
        {
            half.Add(Shape.Spike(new(0.35f, 0.88f, i * 0.06f), new(0.36f, 0.5f, i * 0.17f), 0.045f, bark, Bones.HandR));
            // Squaring i treats both sides alike: the middle toe reaches z 0.36, the outer ones
            // 0.26.
            half.Add(Shape.Spike(new(0.14f, 0.08f, 0), new(0.16f + i * 0.2f, 0, 0.36f - 0.1f * i * i), 0.07f, bark, Bones.FootR));
            half.Add(Shape.Egg(new(0.28f - 0.08f * i * i, 1.56f + 0.1f * i, i > 0 ? -0.22f : 0.1f * i), new(0.2f, 0.14f, 0.19f), leaves, Bones.Chest));
            if (isAngry)
                half.Add(Shape.Spike(new(0.28f, 1.55f, i * 0.1f), new(0.6f, 1.85f, i * 0.3f), 0.04f, light, Bones.Chest).Glow());
        }
        var trunk = Shape.Tube(8, bark, new(0, 0.86f, 0, 0.2f, Bones.Hips), new(0, 1.1f, 0, 0.18f, Bones.Spine), new(0, 1.38f, 0, 0.27f, Bones.Chest), new(0, 1.56f, 0, 0.16f, Bones.Neck), new(0, 1.82f, 0, 0.14f, Bones.Head));
        // The trunk is added after Paired because it lies in the middle and would come out twice.
        // Roughening and shading come last, so they run over all parts alike.
        return half.Paired().Add(trunk, Shape.Egg(new(0, 1.33f, 0.22f), new(0.07f, 0.12f, 0.06f), light, Bones.Chest, 0).Glow()).Roughen(0.025f, 8, 4).Shade(0, 1.7f, 0.65f);
    }
}
