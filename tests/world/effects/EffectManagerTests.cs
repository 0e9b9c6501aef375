/*
 * Checks pooling, fading, delays and slow loading of effects against a few tiny files held in
 * memory. The constructor opens these files, fills the effect table and starts a manager with its
 * pool; tests then create effects through Create and move game time with Wait. Loading is kept
 * apart from game time by FinishLoading, so the waits measure only the lifetimes. The resource
 * manager and the table are static, which is why each test sets them up anew and Dispose empties
 * the table.
 */
using System.Numerics;
using System.Text;
using Brask.DataTypes;
using Engine;

namespace Tests;

public sealed class EffectManagerTests : ContentTest
{
    /// <summary>
    /// Starts closed: reading slow.xml blocks until a test or Dispose opens it.
    /// </summary>
    private readonly ManualResetEventSlim diskAnswers = new();
    private readonly EffectManager effects;
    /// <summary>
    /// Turned by 90 degrees about y, its z axis points along x, so an offset of (0, 0, 1) lands at
    /// (2, 2, 3).
    /// </summary>
    private readonly SceneObject hand = new("hand") { Position = new(1, 2, 3), LocalAngles = new(0, 90, 0) };

    public EffectManagerTests()
    {
        ComponentClass.Register(typeof(Effect).Assembly);
        GameResourceManager.theInstance = new();
        Open(
            File("effect/spark.xml", """<Effect m_length="1"><ParticleEmitter /></Effect>"""),
            File("effect/aura.xml", """<Effect m_type="Loop"><ParticleEmitter Lifetime="0.5" /></Effect>"""),
            File("effect/plain.xml", "<Node />"),
            new ContentFile("effect/slow.xml", "slow", () =>
            {
                diskAnswers.Wait();
                return new MemoryStream(Encoding.UTF8.GetBytes("""<Effect m_type="Loop" />"""));
            }));
        string[] names = ["Spark", "Aura", "Plain", "Slow"];
        // The row index is the position in names, so row 0 is FX_Spark.
        EffectDataTable.instance.Fill([.. names.Select((name, index) => new EffectData { Index = index, Name = "FX_" + name, PrefabFile = name })]);
        effects = new SceneObject("effects").Add<EffectManager>();
        effects.InitPool();
        Step(60);
    }

    public override void Dispose()
    {
        // Opened first, so that a load still waiting on it can end before the base class shuts
        // down.
        diskAnswers.Set();
        EffectDataTable.instance.ClearList();
        base.Dispose();
    }

    /// <summary>
    /// A destroy time of 0 falls back to the m_length of 1; any other given time replaces it. The
    /// effect must live until 0.1 seconds before that time and be gone 0.35 after it.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2.5f, 2.5f)]
    public void An_effect_returns_after_its_time_and_is_reused_as_new(float destroyTime, float seconds)
    {
        var first = Create(new EffectCreateParam("FX_Spark", null, hand, destroyTime)
            .SetOffset(Vector3.UnitZ, Quaternion.Identity, new(3)).SetOption(CreateOptions.Link))!;
        Assert.Equal(hand, first.Owner.Parent);
        Assert.Equal(0, Vector3.Distance(new(2, 2, 3), first.Owner.Position), 0.001f);
        // Almost stops the play, which must not postpone the return, and leaves a speed that the
        // next use has to reset, like the scale of 3.
        first.SetSpeed(0.001f);

        Wait(seconds - 0.1f);
        Assert.True(first.IsLive);
        Wait(0.45f);
        Assert.False(first.IsLive);

        Assert.Same(first, Create(new("FX_Spark", null, null)));
        Assert.Equal((true, Vector3.One, 1f), (first.Emitters[0].IsEmitting, first.Owner.Scale, first.Emitters[0].PlaySpeed));
        // The first instance is in use again, so this call must get another one.
        Assert.NotSame(first, Create(new("FX_Spark", null, null)));
    }

    [Fact]
    public void A_loop_fades_out_when_it_is_stopped_and_its_old_handle_cannot_end_its_next_use()
    {
        var request = new EffectObjectRequest("FX_Aura");
        var aura = Create(new("FX_Aura", null, hand, 0, request))!;
        // Far longer than a particle lives: without a destroy time a loop goes on until it is
        // stopped.
        Wait(5);
        effects.StopEmittingAndRemove(request, null);
        // Particles live for 0.5 seconds, so after the stop the effect is still there at 0.4, no
        // longer emitting, and gone at 0.6.
        Wait(0.4f);
        Assert.Equal((true, false), (aura.IsLive, aura.Emitters[0].IsEmitting));
        Wait(0.2f);
        Assert.False(aura.IsLive);

        Assert.Same(aura, Create(new("FX_Aura", null, hand)));
        // The request still belongs to the first use; the instance now serves another, which must
        // not be ended through it.
        effects.RemoveUsing(request, null);
        Assert.True(aura.IsLive);
    }

    [Fact]
    public void A_fading_effect_does_not_begin_anew_after_all_delays_are_dropped()
    {
        var request = new EffectObjectRequest("FX_Aura");
        var aura = Create(new EffectCreateParam("FX_Aura", null, hand, 0, request).SetOption(CreateOptions.Link))!;
        effects.StopEmittingAndRemove(request, null);
        effects.StopAllDelayCreations();

        // Toggling the parent switches the linked effect off and on, which must not start its
        // emitters again while it is on its way out.
        hand.Active = false;
        hand.Active = true;
        Assert.False(aura.IsLive);
    }

    [Fact]
    public void An_instance_that_was_destroyed_with_its_actor_is_replaced()
    {
        var first = Create(new EffectCreateParam("FX_Spark", null, hand).SetOption(CreateOptions.Link));
        // The linked effect is a child of the hand and dies with it. The wait passes its length of
        // 1 second, so the pool has had its chance to take the dead instance back.
        hand.DestroyNow();
        Wait(2);

        Assert.False(first.Exists());
        Assert.True(Create(new("FX_Spark", null, null)).Exists());
    }

    [Theory]
    [InlineData("FX_Unknown", CreateOptions.None)]
    [InlineData("FX_Unknown", CreateOptions.IgnoreConfig)]
    [InlineData("", CreateOptions.None)]
    [InlineData("FX_Plain", CreateOptions.None)]
    public void The_listener_of_a_missing_effect_is_told_of_none(string name, CreateOptions options)
    {
        // Without bundles the loader never answers for what is no effect.
        effects.GetPrefabFromPool(name);
        // Create itself fails unless the listener is called exactly once, so silence would not
        // pass as a missing effect.
        Assert.False(Create(new EffectCreateParam(name, null, hand).SetOption(options)).Exists());
    }

    /// <summary>
    /// Each case names what happens while the file is still blocked. A wait of 0.3 seconds is in
    /// time and 0.6 is late, unless EnsureCreation is set; stopping, losing the node or clearing
    /// the pool drops the request.
    /// </summary>
    [Theory]
    [InlineData("in time", true)]
    [InlineData("late", false)]
    [InlineData("late, but ensured", true)]
    [InlineData("stopped", false)]
    [InlineData("node destroyed", false)]
    [InlineData("scene cleared", false)]
    public void A_template_that_loads_slowly_is_shown_only_while_it_still_makes_sense(string meanwhile, bool isShown)
    {
        var options = CreateOptions.CreateRequest | (meanwhile == "late, but ensured" ? CreateOptions.EnsureCreation : 0);
        var request = effects.CreateEffectAsync("FX_Slow", null, hand, options)!;
        Wait(meanwhile.StartsWith("late", StringComparison.Ordinal) ? 0.6f : 0.3f);
        if (meanwhile == "stopped")
            effects.StopEmittingAndRemove(request, null);
        if (meanwhile == "node destroyed")
            hand.DestroyNow();
        if (meanwhile == "scene cleared")
            effects.ClearPool();

        // Opened only now, so the template always arrives after the event under test.
        diskAnswers.Set();
        FinishLoading();

        Assert.Equal((isShown, isShown), (request.LoadComplete, Loaded.First<Effect>().Exists()));
    }

    [Fact]
    public void Preloading_by_row_leaves_idle_instances()
    {
        effects.PreloadPrefab(0, 3, LOAD_PRIORITY.EFFECT);
        FinishLoading();

        // Idle instances are inactive, so the search has to include those.
        Assert.Equal([false, false, false], effects.Owner.GetAllBelow<Effect>(inactiveToo: true).Select(effect => effect.IsLive));
    }

    [Fact]
    public void Reusing_effects_allocates_nothing()
    {
        Create(new("FX_Spark", null, hand));
        // A first round outside the measurement takes the one-time allocations, such as new
        // instances. Each round lasts 1.5 seconds, past the length of 1, so the next finds an
        // instance to reuse.
        PlayAndExpire();

        Assert.Equal(0, Allocations.Of(PlayAndExpire));

        void PlayAndExpire()
        {
            effects.CreateEffectAsync("FX_Spark", null, hand, CreateOptions.Link);
            Wait(1.5f);
        }
    }

    private Effect? Create(EffectCreateParam param)
    {
        // Collects every answer, null included, so that both a missing and a doubled call fail the
        // test.
        var told = new List<Effect?>();
        effects.CreateEffectAsync(param.SetOnComplete((_, effect, _) => told.Add(effect), LOAD_PRIORITY.EFFECT));
        FinishLoading();
        return Assert.Single(told);
    }

    /// <summary>Lets no game time pass, however slow the machine is.</summary>
    private void FinishLoading()
    {
        Clock.Scale = 0;
        Await(() => !GameResourceManager.instance.IsAsyncLoadRunning);
        Clock.Scale = 1;
    }

    /// <summary>
    /// Rounds to whole frames, since a plain cast could lose one when the quotient falls just below
    /// a whole number.
    /// </summary>
    private void Wait(float seconds) => Step((int)Math.Round(seconds / Frame));
}
