using System.Numerics;

namespace Engine;

/// <summary>
/// A small animation of its object: curves over seconds, counted from the place, size and turn that it has at rest.
/// Plays when the object appears, or when code or an event calls <see cref="Play()"/>.
/// </summary>
[Addition]
public sealed class Clip : Component
{
    private Vector3 restPlace, restScale, restAngles;
    private Group? group;
    private float time = -1;
    private bool knowsRest;

    /// <summary>Tells the clips of one object apart: Play(Hit) plays the one named Hit.</summary>
    public string Trigger = "";
    public bool WhenShown = true;
    public bool Loops;
    public Curve? X;
    public Curve? Y;
    public Curve? Turn;
    public Curve? Scale;
    public Curve? Alpha;

    /// <summary>Shown one after the other, each for <see cref="SpriteSeconds"/>.</summary>
    public Sprite[] Sprites = [];
    public float SpriteSeconds = 0.1f;
    public Signal OnEnd = new();

    public bool IsPlaying => time >= 0;

    public float Length => Math.Max(Sprites.Length * SpriteSeconds, LastOf(X, LastOf(Y, LastOf(Turn, LastOf(Scale, LastOf(Alpha, 0))))));

    /// <summary>A box goes with the edge that it hangs on, also when the window changes its size.</summary>
    private Vector3 Place
    {
        get => Owner.Placement is Box box ? new(box.Place, box.Depth) : Owner.LocalPosition;
        set
        {
            if (Owner.Placement is Box box)
                box.Place = new(value.X, value.Y);
            else
                Owner.LocalPosition = value;
        }
    }

    public void Play()
    {
        Rest();
        time = 0;
        Show();
    }

    public void Play(string trigger)
    {
        // By index: a clip that fades may add a group to the object.
        for (var i = 0; i < Owner.Components.Count; i++)
        {
            if (Owner.Components[i] is Clip clip && clip.Trigger == trigger)
                clip.Play();
        }
    }

    /// <summary>Leaves the object as it is now.</summary>
    public void Stop() => time = -1;

    protected internal override void WhenEnabled()
    {
        if (WhenShown && Trigger.Length == 0)
            Play();
    }

    protected internal override void EachFrame()
    {
        if (!IsPlaying)
            return;

        time += Clock.Delta;
        var length = Length;
        var ends = time >= length && !Loops;
        if (time >= length)
            time = ends || length <= 0 ? length : time % length;
        Show();
        if (!ends)
            return;

        Stop();
        OnEnd.Raise();
    }

    private void Rest()
    {
        if (knowsRest)
            return;

        knowsRest = true;
        (restPlace, restScale, restAngles) = (Place, Owner.LocalScale, Owner.LocalAngles);
        if (Alpha is null)
            return;

        group = Owner.Get<Group>();
        if (!group.Exists())
            group = Owner.Add<Group>();
    }

    private void Show()
    {
        if (X is not null || Y is not null)
            Place = restPlace + new Vector3(X?.At(time) ?? 0, Y?.At(time) ?? 0, 0);
        if (Turn is not null)
            Owner.LocalAngles = restAngles + new Vector3(0, 0, Turn.At(time));
        if (Scale is not null)
            Owner.LocalScale = restScale * Scale.At(time);
        if (Alpha is not null && group.Exists())
            group.Alpha = Alpha.At(time);
        if (Sprites.Length > 0 && Owner.Get<Image>() is var image && image.Exists())
            image.Sprite = Sprites[Math.Min((int)(time / SpriteSeconds), Sprites.Length - 1)];
    }

    private static float LastOf(Curve? curve, float other) => curve is null ? other : Math.Max(curve.Points[^1].Time, other);
}
