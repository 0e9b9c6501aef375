namespace Modeller;

/// <summary>The kinds of attack on two legs. Each leaves a guard, winds up, strikes and comes back to it.</summary>
public static class Blows
{
    /// <summary>A swing of the right arm: from above at a tilt of 0, forehand at 90, backhand at −90.</summary>
    public static Move Cut(Stance guard, float tilt, bool isLeft = false)
    {
        var (raised, struck) = (Raised(isLeft ? guard.Mirrored : guard, tilt), Struck(isLeft ? guard.Mirrored : guard, tilt));
        var followed = struck with { Right = struck.Right with { Angle = 58, Bend = 24 }, Twist = struck.Twist * 1.3f };
        return Move.From(guard, 0.7f, (0.16f, Side(raised)), (0.27f, Side(struck)), (0.42f, Side(followed))).Triggers(0.22f);

        Stance Side(Stance stance) => isLeft ? stance.Mirrored : stance;
    }

    /// <summary>Both arms come down from above, after a jump if it has a height.</summary>
    public static Move Smash(Stance guard, float jump = 0, float wrist = -25)
    {
        var overhead = (jump > 0 ? guard.Aloft(jump) : guard.Low(0.02f, -0.08f)).Both(new(-105, 60, -70, -8)) with { Lean = -18, Twist = 0 };
        var down = guard.Lunge(0.36f).Both(new(42, 6, wrist, 8, -14)) with { Lean = 44, Twist = 0 };
        return Move.From(guard, 1.1f, (0.12f, guard.Low(0.24f) with { Lean = 18 }), (0.38f, overhead), (0.53f, down), (0.78f, down with { Cape = 10 })).Triggers(0.12f, 0.5f);
    }

    /// <summary>Whole turns with the arms stretched out; each is a blow.</summary>
    public static Move Whirl(Stance guard, int turns, float hop = 0)
    {
        const float WindUp = 0.25f, Turn = 0.34f;
        var wide = guard.Low(0.14f).Both(new(-70, 10, -25, 82)) with { Twist = 0, Cape = 60, Shift = new(0, hop, 0) };
        var end = WindUp + turns * Turn;
        return Move.From(guard, end + 0.35f, (WindUp, Raised(guard, 90) with { Spin = 30 }), (WindUp + 0.08f, wide with { Spin = -30 }), (end, wide with { Spin = -360 * turns }))
            .Triggers([.. Enumerable.Range(0, turns).Select(turn => WindUp + (turn + 0.4f) * Turn)]);
    }

    /// <summary>Cuts from either side in quick succession.</summary>
    public static Move Flurry(Stance guard, int cuts)
    {
        const float Beat = 0.2f;
        var keys = Enumerable.Range(0, cuts).Select(cut =>
        {
            var tilt = cut % 3 * 30 + 30;
            var stance = Struck(guard, tilt) with { Left = Raised(guard, tilt).Right };
            return (0.3f + cut * Beat, cut % 2 == 0 ? stance : stance.Mirrored);
        }).ToArray();
        return Move.From(guard, 0.5f + cuts * Beat, [(0.17f, Raised(guard, 30)), .. keys]).Triggers([.. keys.Select(static key => key.Item1 - 0.05f)]);
    }

    /// <summary>A straight blow with a fist, a shield or, with a wrist of −20, a point.</summary>
    public static Move Punch(Stance guard, bool isLeft = false, float wrist = -90, float tilt = 0)
    {
        var home = isLeft ? guard.Mirrored : guard;
        var back = home.Low(0.12f, -0.08f) with { Twist = 48, Right = new(75, 125, wrist - 60, tilt) };
        var hit = home.Lunge() with { Twist = -42, Lean = 16, Right = new(0, 4, wrist, tilt, -12) };
        var (from, to) = isLeft ? (back.Mirrored, hit.Mirrored) : (back, hit);
        return Move.From(guard, 0.68f, (0.15f, from), (0.25f, to), (0.42f, to with { Cape = 12 })).Triggers(0.22f);
    }

    public static Move Uppercut(Stance guard) => Move.From(
        guard, 1.05f,
        (0.28f, guard.Low(0.38f) with { Lean = 34, Twist = 50, Right = new(115, 70) }),
        (0.46f, guard.Aloft(0.55f) with { Lean = -12, Twist = -45, Right = new(-72, 25, -100, 0) }),
        (0.76f, guard.Low(0.24f) with { Lean = 16 })).Triggers(0.37f);

    /// <summary>Rushes ahead and ends in a pose; the triggers are its start and its end.</summary>
    public static Move Charge(Stance guard, Stance rush, Stance end) => Move.From(
        guard, 1, (0.2f, guard.Low(0.26f, -0.12f) with { Lean = 20 }), (0.3f, rush), (0.44f, rush), (0.54f, end), (0.72f, end)).Triggers(0.24f, 0.48f);

    public static Stance Rush(Stance guard) => guard.Lunge(0.26f).Both(new(135, 20, -10, -25)) with { Lean = 48, Twist = 0, Cape = 50 };

    /// <summary>Draws the bow for some time, aiming this many degrees up, and lets go.</summary>
    public static Move Shoot(Stance guard, float draw, float up = 0, float crouch = 0.08f)
    {
        var aimed = guard.Low(crouch) with { Twist = 68, Lean = -up * 0.3f, Nod = -up * 0.6f, Left = new(-up, 4, 0, 0, -4), Right = new(-up, 60, -90, -80, -20) };
        var drawn = aimed with { Right = new(-20, 150, -90, -85, 10) };
        var loosed = aimed with { Right = new(30, 110, -90, -80, 40), Hips = aimed.Hips with { Z = -0.05f } };
        return Move.From(guard, draw + 0.42f, (0.1f, aimed), (draw - 0.02f, drawn), (draw + 0.05f, loosed), (draw + 0.22f, loosed)).Triggers(draw);
    }

    /// <summary>Gathers a spell for some time and sends it ahead with the staff; one trigger for each of its pulses.</summary>
    public static Move Cast(Stance guard, float gather, int pulses = 1)
    {
        var back = guard.Low(0.04f, -0.08f) with { Twist = 36, Lean = -10, Right = new(-35, 80, 5, 20, 25), Left = new(10, 30, -130), Cape = 14 };
        var sent = guard.Lunge(0.12f) with { Twist = -28, Lean = 12, Right = new(5, 8, 55, 0, -8), Left = new(110, 30, -90, -30) };
        var end = gather + pulses * 0.25f;
        return Move.From(guard, end + 0.2f, (gather - 0.07f, back), (gather + 0.04f, sent), (end, sent with { Cape = 14 }))
            .Triggers([.. Enumerable.Range(0, pulses).Select(pulse => gather + pulse * 0.25f)]);
    }

    /// <summary>Reaches for the sky, then brings the arms down.</summary>
    public static Move Summon(Stance guard, float gather, float wrist)
    {
        var high = Moves.Stand with { Lean = -14, Nod = -22, Right = new(-75, 12, wrist, 10), Left = new(-40, 20, -90, 50), Cape = 22 };
        var low = guard.Low(0.34f) with { Lean = 28, Right = new(25, 30, -20, 0), Left = new(70, 10, -90, -55), Cape = 40 };
        return Move.From(guard, gather + 0.55f, (gather * 0.55f, high), (gather - 0.1f, high with { Shift = new(0, 0.1f, 0) }), (gather + 0.02f, low), (gather + 0.25f, low with { Cape = 10 }))
            .Triggers(gather);
    }

    public static Move Roar(Stance guard)
    {
        var wide = guard.Low(0.14f).Both(new(-10, 70, -90, 55, 65)) with { Lean = -22, Nod = -22, Twist = 0, Cape = 35 };
        return Move.From(guard, 1.2f, (0.3f, guard.Low(0.24f).Both(new(45, 120, -100, 10, -30)) with { Lean = 32, Nod = 20 }), (0.45f, wide), (0.9f, wide with { Lean = -16, Cape = 14 })).Triggers(0.4f);
    }

    public static Move Stomp(Stance guard) => Move.From(
        guard, 1.5f,
        (0.7f, guard.Both(new(10, 50, -90, 40, 50)) with { Lean = -14, FootR = new(0.24f, 0.62f, 0.3f), Hips = new(-0.1f, -0.02f, 0) }),
        (0.85f, guard.Low(0.3f).Both(new(75, 30, -90, -40)) with { Lean = 26, FootR = new(0.28f, 0, 0.35f) }),
        (1.1f, guard.Low(0.26f) with { Lean = 20, FootR = new(0.28f, 0, 0.35f) })).Triggers(0.83f);

    /// <summary>A somersault forward.</summary>
    public static Move Roll(Stance guard)
    {
        var ball = guard.Both(new(50, 100, -60, -30)) with { Hips = default, Twist = 0, Lean = 75, Nod = 50, FootL = new(0.13f, 0.55f, 0.15f), FootR = new(0.13f, 0.55f, 0.1f), Shift = new(0, -0.38f, 0) };
        return Move.From(guard, 0.7f, (0.09f, ball with { Tumble = 35 }), (0.42f, ball with { Tumble = 335 }), (0.52f, guard.Low(0.34f) with { Lean = 30, Tumble = 360 })).Triggers(0.38f);
    }

    /// <summary>A low glide forward.</summary>
    public static Move Glide(Stance guard) => Move.From(guard, 0.6f, (0.08f, Rush(guard)), (0.34f, Rush(guard)), (0.45f, guard.Low(0.2f))).Triggers(0.3f);

    /// <summary>Leaves something on the ground and somersaults away from it.</summary>
    public static Move Vault(Stance guard) => Move.From(
        guard, 1.1f,
        (0.25f, guard.Low(0.42f) with { Lean = 42, Right = new(60, 8) }),
        (0.42f, guard.Aloft(0.7f) with { Tumble = -100 }),
        (0.68f, guard.Aloft(0.3f) with { Tumble = -340 }),
        (0.8f, guard.Low(0.3f) with { Lean = 25, Tumble = -360 })).Triggers(0.27f, 0.7f);

    /// <summary>The same, with whole turns of the body that end as the blow lands.</summary>
    public static Move Spun(Move blow) => blow with
    {
        At = (part, pose) =>
        {
            blow.At(part, pose);
            var way = MathF.Min(1, part * blow.Length / Hit(blow));
            var turn = Angles.ToRotation(new(0, -360 * way * way * (3 - 2 * way), 0));
            pose.Hips = Vector3.Transform(pose.Hips, turn);
            pose.Rotate(Bones.Hips, turn * pose.Rotation(Bones.Hips));
        },
    };

    /// <summary>The same out of a leap, whose highest point comes just before the blow.</summary>
    public static Move Leaping(Move blow, float height = 0.5f) => blow with
    {
        At = (part, pose) =>
        {
            blow.At(part, pose);
            var way = Math.Clamp(part * blow.Length / (Hit(blow) * 1.8f), 0, 1);
            pose.Hips += new Vector3(0, height * MathF.Sin(way * MathF.PI), 0);
        },
    };

    /// <summary>When its last trigger before the end comes.</summary>
    private static float Hit(Move blow) => blow.Events[^2].Time;

    public static Stance Struck(Stance guard, float tilt) =>
        guard.Lunge() with { Twist = tilt < 0 ? 30 : -34, Lean = 18, Right = new(18, 6, -32, tilt), Left = guard.Left with { Angle = guard.Left.Angle + 25 } };

    private static Stance Raised(Stance guard, float tilt) =>
        guard.Low(0.1f, -0.06f) with { Twist = tilt < 0 ? -48 : 50, Lean = -6, Right = tilt < 0 ? new(-62, 80, -85, tilt) : new(-108, 60, -65, tilt) };
}
