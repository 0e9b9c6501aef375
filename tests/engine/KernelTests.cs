/*
 * Tests the engine's core: component hooks, copies, places, routines, timers, scene loads,
 * allocations and the check of file names. Small components write what happens to them into the
 * static list Calls. A test changes objects, steps the host by hand at a sixtieth of a second a
 * frame and compares the order through Told, which empties the list for the next check. The
 * constructor clears it too, because xUnit makes a new instance for each test while statics stay.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace Tests;

public class KernelTests : HostTest
{
    private static readonly List<string> Calls = [];

    public KernelTests() => Calls.Clear();

    private sealed class Recorder : Component
    {
        public Recorder? Friend;
        public int[] Numbers = [];
        public Signal OnPress = new();
        public bool Throws;

        public void Say(string text) => Calls.Add($"{Owner.Name} {text}");

        /// <summary>
        /// Has a result, unlike Say, to show that a signal can be bound to such a method as well.
        /// </summary>
        public bool GoBack()
        {
            Say("back");
            return true;
        }

        protected override void WhenCreated() => Say("created");
        protected override void WhenEnabled() => Say("enabled");
        protected override void WhenStarted() => Say("started");
        protected override void WhenDisabled() => Say("disabled");
        protected override void WhenDestroyed() => Say("destroyed");

        protected override void EachFrame()
        {
            Say("frame");
            if (Throws)
                throw new InvalidOperationException("broken hook");
        }
    }

    /// <summary>
    /// The negative order puts this class before Recorder and Maker, which state none, however late
    /// its objects are made.
    /// </summary>
    [FrameOrder(-10)]
    private sealed class Early : Component
    {
        protected override void EachFrame() => Calls.Add("early");
    }

    private static string Told()
    {
        var told = string.Join(", ", Calls);
        Calls.Clear();
        return told;
    }

    [Fact]
    public void Hooks_come_in_their_order_and_only_for_what_is_live()
    {
        var item = new SceneObject("a") { Active = false };
        item.Add<Recorder>();
        Step();
        // A component on an inactive object is not even told that it was created.
        Assert.Equal("", Told());

        item.Active = true;
        // Creation and enabling are told within the assignment itself; the start waits for the
        // next frame.
        Assert.Equal("a created, a enabled", Told());
        Step();
        Assert.Equal("a started, a frame", Told());

        item.Get<Recorder>()!.Enabled = false;
        Step();
        Assert.Equal("a disabled", Told());

        item.Get<Recorder>()!.Enabled = true;
        item.Destroy();
        Step();
        // Destroy takes effect only in the step, after the object has had one more frame. The
        // start is not told again, since it comes once and not with each enabling.
        Assert.Equal("a enabled, a frame, a disabled, a destroyed", Told());
        Assert.False(item.Exists());
    }

    [Fact]
    public void A_broken_hook_is_logged_with_its_path_and_the_frame_goes_on()
    {
        var parent = new SceneObject("parent");
        new SceneObject("bad", parent).Add<Recorder>().Throws = true;
        new SceneObject("good", parent).Add<Recorder>();
        new SceneObject("late").Add<Early>();
        Step();
        // Only the end is compared, because the hooks for creation and start come before it. The
        // good sibling still has its frame after the bad one threw.
        Assert.EndsWith("early, bad frame, good frame", Told(), StringComparison.Ordinal);
        Assert.Contains("parent/bad (Recorder)", Assert.Single(Logged), StringComparison.Ordinal);
    }

    private sealed class Maker : Component
    {
        protected override void EachFrame()
        {
            Calls.Add("maker");
            new SceneObject("late").Add<Early>();
        }
    }

    /// <summary>
    /// The new component belongs before the one that is running, so the order changes in the middle
    /// of a frame. Maker must be neither skipped nor called twice for that, and the newcomer waits
    /// for the next frame.
    /// </summary>
    [Fact]
    public void Who_adds_the_first_of_an_earlier_class_has_one_turn_all_the_same()
    {
        new SceneObject("maker").Add<Maker>();
        Step();
        Assert.Equal("maker", Told());
        Step();
        Assert.Equal("early, maker", Told());
    }

    [Fact]
    public void A_copy_refers_to_its_own_parts()
    {
        var template = SceneObject.NewPrototype("slot");
        var top = template.Add<Recorder>();
        var inner = new SceneObject("inner", template).Add<Recorder>();
        top.Friend = inner;
        top.Numbers = [1, 2];
        Assert.True(top.OnPress.Bind(inner, nameof(Recorder.Say), "hello"));
        Assert.True(top.OnPress.Bind(inner, nameof(Recorder.GoBack), null));
        // An unknown method is refused by the result, not by an exception.
        Assert.False(top.OnPress.Bind(inner, "Nothing", null));
        // A prototype can be filled and wired without any of its hooks being called.
        Assert.Equal("", Told());

        var copy = template.Copy();
        Assert.Equal("slot(Clone)", copy.Name);
        // The whole copied tree is created before any of it is enabled, so a WhenEnabled hook can
        // rely on components further down.
        Assert.Equal("slot(Clone) created, inner created, slot(Clone) enabled, inner enabled", Told());

        var recorder = copy.Get<Recorder>()!;
        // References into the template are turned to the matching parts of the copy. Were they
        // kept, the copy's button would work on the template.
        Assert.Same(copy.Children[0].Get<Recorder>(), recorder.Friend);
        // Writing to the template's array must not show in the copy, which needs an array of its
        // own.
        top.Numbers[0] = 9;
        Assert.Equal([1, 2], recorder.Numbers);
        recorder.OnPress.Raise();
        Assert.Equal("inner hello, inner back", Told());
    }

    [Fact]
    public void Places_follow_their_parents()
    {
        var parent = new SceneObject("parent") { LocalPosition = new(1, 2, 3), LocalAngles = new(0, 90, 0) };
        var child = new SceneObject("child", parent) { LocalPosition = new(0, 0, 2) };
        // A turn of 90 degrees about Y takes the child's (0, 0, 2) to (2, 0, 0); with the parent's
        // (1, 2, 3) that makes (3, 2, 3).
        Near(new(3, 2, 3), child.Position);
        Near(new(1, 0, 0), child.Forward);

        child.SetParent(null, keepWorldPlace: true);
        Near(new(3, 2, 3), child.LocalPosition);
        Near(new(0, 90, 0), child.LocalAngles);
        parent.LocalAngles = new(-30, 350, 20);
        // Angles are read back between 0 and 360, so -30 comes as 330.
        Near(new(330, 350, 20), parent.LocalAngles);
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length() < 0.001f, $"expected {expected}, got {actual}");

    private static IEnumerator Walk()
    {
        Calls.Add("first");
        yield return null;
        yield return Inner();
        yield return Wait.Seconds(0.1f);
        Calls.Add("last");
    }

    private static IEnumerator Inner()
    {
        try
        {
            Calls.Add("inner");
            yield return null;
            Calls.Add("inner again");
        }
        finally
        {
            Calls.Add("left");
        }
    }

    [Fact]
    public void Routines_begin_at_once_nest_wait_and_end_with_their_object()
    {
        var owner = new SceneObject("owner").Add<Early>();
        // A disabled component can still run routines; what ends them below is the inactive
        // object.
        owner.Enabled = false;
        var routine = owner.StartRoutine(Walk());
        Assert.Equal("first", Told());
        Step();
        Assert.Equal("inner", Told());
        Step();
        Assert.Equal("inner again, left", Told());
        // The wait of 0.1 seconds is six frames: after five the routine still runs, after eight it
        // has ended.
        Step(5);
        Assert.True(routine.IsRunning);
        Step(3);
        Assert.Equal("last", Told());
        Assert.False(routine.IsRunning);

        routine = owner.StartRoutine(WaitForAnother());
        // Ending the outer routine ends the inner one it waits for, and the finally block runs at
        // once, without a further step.
        owner.Owner.Active = false;
        Assert.False(routine.IsRunning);
        Assert.Equal("inner, left", Told());

        IEnumerator WaitForAnother()
        {
            yield return owner.StartRoutine(Inner());
            Calls.Add("went on");
        }
    }

    [Fact]
    public void Timers_run_on_while_their_object_is_inactive()
    {
        var owner = new SceneObject("owner") { Active = false }.Add<Early>();
        owner.After(0.05f, () => Calls.Add("once"));
        owner.Every(0, 0.1f, Tick);
        // Thirteen frames are about 0.217 seconds: ticks fall at 0, 0.1 and 0.2, and the single
        // call at 0.05 comes between the first two.
        Step(13);
        Assert.Equal("tick, once, tick, tick", Told());
        owner.CancelTimer(Tick);
        Step(12);
        Assert.Equal("", Told());

        static void Tick() => Calls.Add("tick");
    }

    private sealed class TwoObjects : ISceneSource
    {
        public int IndexOf(string name) => name == "field" ? 3 : -1;

        public SceneContent? Open(string name) => name == "field" ? new Content() : null;

        private sealed class Content : SceneContent
        {
            public override void Build(List<SceneObject> roots)
            {
                foreach (var name in (string[])["one", "two"])
                {
                    roots.Add(SceneObject.NewPrototype(name));
                    roots[^1].Add<Recorder>();
                }
            }
        }
    }

    [Fact]
    public void A_scene_replaces_all_that_does_not_survive()
    {
        Scenes.AddSource(new TwoObjects());
        Scenes.Loaded += name => Calls.Add($"loaded {name}");
        var stays = new SceneObject("stays") { SurvivesSceneLoads = true };
        var goes = new SceneObject("goes");
        var load = Scenes.Load("field");
        // A load only begins here; the objects are exchanged in the next step.
        Assert.False(load.IsDone);
        Step();
        Assert.True(load.IsDone && stays.Exists() && !goes.Exists());
        // Loaded is told when all roots are enabled but none has started, and both start before
        // either has a frame.
        Assert.Equal("one created, one enabled, two created, two enabled, loaded field, one started, two started, one frame, two frame", Told());
        Assert.Equal(3, Scenes.ActiveIndex);
        Assert.Same(Loaded.Object("one")!.Get<Recorder>(), Loaded.First<Recorder>());
        Assert.True(Scenes.Load("nowhere").IsMissing);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        for (var i = 0; i < 100; i++)
            new SceneObject("x").Add<Spinner>();
        // The first frames start the routines, which allocates, so they stay outside the
        // measurement.
        Step(3);
        Assert.Equal(0, Allocations.Of(() => Step(50)));
    }

    private sealed class Spinner : Component
    {
        protected override void WhenStarted() => StartRoutine(Turn());

        protected override void EachFrame() => Owner.LocalAngles = new(0, Clock.Time * 10, 0);

        private static IEnumerator Turn()
        {
            while (true)
                yield return null;
        }
    }

    /// <summary>
    /// Refused are steps out of the folder, rooted names, backslashes and drive letters whatever
    /// the platform, and names that mean the folder itself.
    /// </summary>
    [Theory]
    [InlineData("data/table.bytes", true)]
    [InlineData("../outside", false)]
    [InlineData("a/../../outside", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("..\\outside", false)]
    [InlineData("C:\\outside", false)]
    [InlineData("", false)]
    [InlineData(".", false)]
    public void A_name_from_outside_stays_below_its_folder(string name, bool allowed) =>
        Assert.Equal(allowed, AppFolders.TryJoinBelow(Path.GetTempPath(), name, out _));
}
