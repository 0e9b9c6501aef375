namespace Engine;

/// <summary>
/// Whether the user has asked for what runs now. It is on while a press or key is handled, and what begins then takes it along: a routine, a delayed call,
/// a tween, a load, the first frame of a new component. A request keeps <see cref="Current"/> for its reply. Another scene ends it.
/// </summary>
public readonly record struct Intent
{
    private static int s_scene = 1;
    private static Intent s_current;

    /// <summary>The scene in which the user pressed; 0 if he did not.</summary>
    private readonly int scene;

    private readonly double pressedAt;

    private Intent(int scene, double pressedAt) => (this.scene, this.pressedAt) = (scene, pressedAt);

    public static Intent None => default;

    /// <summary>What a handler of presses and keys runs with.</summary>
    public static Intent User => new(s_scene, Clock.RealTime);

    public static Intent Current => s_current;

    /// <summary>The user has asked for what happens now.</summary>
    public static bool IsOn => s_current.IsValid;

    public bool IsValid => scene == s_scene;

    /// <summary>The real seconds since the user pressed.</summary>
    public double Age => Clock.RealTime - pressedAt;

    /// <summary>Goes on with it until the scope ends.</summary>
    public Scope Resume()
    {
        var scope = new Scope(s_current);
        s_current = this;
        return scope;
    }

    /// <summary>What the user asked for in the old scene is none of the new one's.</summary>
    internal static void BeginScene() => s_scene++;

    internal static void Reset() => s_current = None;

    public readonly ref struct Scope(Intent before)
    {
        public void Dispose() => s_current = before;
    }
}
