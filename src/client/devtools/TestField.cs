/*
 * Sets up a small playable scene and runs it. Open loads a map, and Enter then copies the figure,
 * the goal and the panel from templates and adds TestFieldHero to the figure. The hero walks to
 * tapped points, leads the camera, and counts steps and hits from the events of his animation
 * clips. The panel looks him up in each frame and shows those counts, and its Strike passes on to
 * his.
 */
using System.Numerics;
using Engine;

/// <summary>
/// A hero in a map, with a panel before it: everything that the engine does, at once and at hand. It needs no server and
/// no tables.
/// </summary>
public static class TestField
{
    /// <summary>Loads the map; the hero follows as soon as it is there.</summary>
    public static void Open(string map = "Field_Tarsk_01")
    {
        // Subscribed before the load, so that the event cannot be missed. Enter unsubscribes
        // itself, or the next map loaded would get a hero too.
        Scenes.Loaded += Enter;
        Scenes.Load(map);
    }

    private static void Enter(string map)
    {
        Scenes.Loaded -= Enter;
        var hero = Templates.Find("TestFieldFigure")!.Copy();
        hero.Position = new(0, 0, -30);
        hero.Add<TestFieldHero>();

        Templates.Find("TestFieldGoal")!.Copy();
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        Templates.Find("TestFieldPanel")!.Copy(screen);
    }
}

/// <summary>Runs to where the ground was clicked, and the camera with him.</summary>
public sealed class TestFieldHero : Component, ITriggerListener
{
    private static readonly int Moves = NameHash.Of("Move"), Attacks = NameHash.Of("Attack"), ComboStep = NameHash.Of("AttackValue");
    private static readonly Vector3 CameraPlace = new(0, 3.6f, -7.4f);

    private NavigationAgent agent = null!;
    private Animator animator = null!;
    private Vector3 followed;

    public int Steps { get; private set; }
    public int Hits { get; private set; }

    /// <summary>The trigger that he entered last.</summary>
    public string Area { get; private set; } = "";

    public void GoTo(Vector2 pixel)
    {
        var (origin, direction) = Camera.Main!.RayThrough(pixel);
        // Only the Map layer within a distance of 200 counts; a tap that misses it leaves the
        // present path as it is.
        if (Physics.CastRay(origin, direction, 200, 1 << Layers.IndexOf("Map"), out CastHit ground))
            agent.GoTo(ground.Point);
    }

    public void Strike()
    {
        agent.DropPath();
        animator.Set(Attacks, true);
        // The combo step stays at 1 until Notice hears the hit event and puts it back to 0.
        animator.Set(ComboStep, 1);
    }

    public void WhenEntered(Collider other) => Area = other.Owner.Name;

    protected override void WhenCreated()
    {
        agent = Owner.Get<NavigationAgent>()!;
        animator = Owner.GetBelow<Animator>()!;
        animator.OnEvent.Add(Notice);
        Gestures.Tapped.Add(WhenTapped);
    }

    protected override void WhenStarted()
    {
        agent.Warp(Owner.Position);
        followed = Owner.Position;
        Follow();
    }

    protected override void EachFrame() => animator.Set(Moves, agent.IsWalking);

    protected override void EachLateFrame()
    {
        // Closes the same share of the gap in the same time at any frame rate: about half in 0.1
        // seconds, whether in one frame or in two.
        followed = Vector3.Lerp(followed, Owner.Position, 1 - MathF.Exp(-7 * Clock.Delta));
        Follow();
    }

    /// <summary>
    /// Gestures is static and would otherwise go on calling a destroyed hero.
    /// </summary>
    protected override void WhenDestroyed() => Gestures.Tapped.Remove(WhenTapped);

    private void Follow()
    {
        var camera = Camera.Main;
        if (!camera.Exists())
            return;

        camera.Owner.Position = followed + CameraPlace;
        camera.Owner.LookAt(followed + new Vector3(0, 1.7f, 0));
    }

    private void WhenTapped(Gesture tap) => GoTo(tap.Position);

    private void Notice(ClipEvent moment)
    {
        if (moment.Name.StartsWith("OnStep", StringComparison.Ordinal))
            Steps++;
        if (moment is not { Name: "OnCustomTrigger", Int: 1 })
            return;

        Hits++;
        animator.Set(ComboStep, 0);
    }
}

/// <summary>Tells what the hero has done, and lets him strike.</summary>
public sealed class TestFieldPanel : Component
{
    public Label State = null!;

    /// <summary>
    /// No hero has -1 steps, so the first comparison differs and the label is filled even at 0
    /// steps.
    /// </summary>
    private (int Steps, int Hits) shown = (-1, 0);

    public void Strike()
    {
        var hero = Loaded.First<TestFieldHero>();
        if (hero.Exists())
            hero.Strike();
    }

    protected override void EachFrame()
    {
        var hero = Loaded.First<TestFieldHero>();
        if (!hero.Exists() || shown == (hero.Steps, hero.Hits))
            return;

        shown = (hero.Steps, hero.Hits);
        State.Text = $"{shown.Steps} steps, {shown.Hits} strikes";
    }
}
