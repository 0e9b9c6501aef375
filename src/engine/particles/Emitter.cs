using System.Numerics;

namespace Engine;

/// <summary>
/// One part of a visual effect: particles, a trail, a band, a mark on the ground. Its time runs whether it is drawn or
/// not, and it follows the scale of its object.
/// </summary>
public abstract class Emitter : Component
{
    private protected readonly ParticleBuffer buffer = new();

    /// <summary>Begins by itself whenever its object appears.</summary>
    public bool PlaysWhenShown = true;

    /// <summary>Seconds from <see cref="Play"/> until anything is seen.</summary>
    public float Delay;

    /// <summary>Seconds that a particle, a point of a trail or a shape lives at the longest.</summary>
    public float Lifetime = 1;
    public Color Color = Color.White;

    /// <summary>The colour at the end of the life.</summary>
    [Optional] public Color? EndColor;

    /// <summary>Factors over the life, from 0 to 1.</summary>
    [Optional] public Curve? SizeOverLife;
    [Optional] public Curve? AlphaOverLife;
    [Optional] public Sprite? Sprite;
    public Blending Blending = Blending.Additive;

    /// <summary>With transparent blending: 0 covers what lies behind, 1 only adds light to it.</summary>
    public float Glow;

    /// <summary>Above 0, nothing of it is seen but what lies behind, shifted towards the top of the sprite. The effect needs <c>NeedRefractionTexture</c>.</summary>
    public float Bend;

    /// <summary>Transparent things are drawn by this first, then from far to near.</summary>
    public int Order;

    /// <summary>How fast all of it runs: 2 is twice as fast.</summary>
    public float PlaySpeed = 1;

    public bool IsEmitting { get; private protected set; }

    /// <summary>It emits, or something of it is left.</summary>
    public bool IsAlive => IsEmitting || HasRemains;

    internal bool IsListed { get; set; }

    /// <summary>Its own clock, which runs at <see cref="PlaySpeed"/>.</summary>
    private protected double Time { get; private set; }

    /// <summary>When the delay of the last <see cref="Play"/> is over.</summary>
    private protected double Began { get; private set; }

    private protected abstract bool HasRemains { get; }

    /// <summary>One factor for what cannot be scaled unevenly, such as the size of a particle.</summary>
    private protected float WorldScale
    {
        get
        {
            var scale = Vector3.Abs(Owner.Scale);
            return MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        }
    }

    /// <summary>Begins; goes on when it does already.</summary>
    public void Play()
    {
        if (IsEmitting || !IsLive)
            return;

        (IsEmitting, Began) = (true, Time + Delay);
        Begin();
        EmitterSystem.Running?.Add(this);
    }

    /// <summary>Lets no more out. What lives finishes its life.</summary>
    public void Stop() => IsEmitting = false;

    /// <summary>Drops what lives.</summary>
    public abstract void Clear();

    protected internal override void WhenEnabled()
    {
        if (PlaysWhenShown)
            Play();
    }

    protected internal override void WhenDisabled()
    {
        Stop();
        Clear();
    }

    internal void Advance(float seconds)
    {
        seconds *= PlaySpeed;
        Time += seconds;
        Live(seconds);
    }

    internal abstract void AddTo(DrawList scene);

    private protected abstract void Begin();

    private protected abstract void Live(float seconds);

    /// <summary>Empties the buffer and gives it this emitter's looks.</summary>
    private protected void ResetBuffer(Texture? fallback = null)
    {
        buffer.Clear();
        buffer.Layer = Owner.Layer;
        var material = buffer.Material;
        (material.Texture, material.Blending, material.Glow, material.Bend, material.Order) = (Sprite?.AsTexture() ?? fallback, Blending, Glow, Bend, Order);
    }

    private protected float SizeAt(float part) => SizeOverLife?.At(part) ?? 1;

    private protected float AlphaAt(float part) => AlphaOverLife?.At(part) ?? 1;

    private protected Color ColorAt(float part) => Faded(EndColor is { } end ? Color.Mix(Color, end, part) : Color, AlphaAt(part));

    private protected static Color Faded(Color color, float alpha) => color.WithAlpha(color.A * alpha);
}
