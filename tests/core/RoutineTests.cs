/*
 * Checks what runs over several frames: small coroutines, queued events, relays, wait sequences
 * and timed destroyers. Tests start something, let game time pass through Run, and then read
 * through Steps which words the routines have left in the shared list. Steps empties that list, so
 * an assertion sees just what happened since the one before. xunit makes a new instance of the
 * class for each test, so runner and list start out fresh.
 */
using System.Collections;
using Engine;

namespace Tests.Core;

public class RoutineTests : HostTest
{
    private readonly SimpleCoroutine runner = new();
    private readonly List<string> steps = [];

    private string Steps()
    {
        var text = string.Join(" ", steps);
        steps.Clear();
        return text;
    }

    /// <summary>
    /// Advances the host by one frame and then the runner, since nothing else here updates the
    /// runner. A part of a frame counts as a whole one, so the time passed may be slightly more
    /// than asked; the tests therefore look a little before and a little after a due moment.
    /// </summary>
    private void Run(double seconds)
    {
        for (var frame = 0; frame < seconds / Frame; frame++)
        {
            Step();
            runner.Update();
        }
    }

    [Fact]
    public void A_small_routine_goes_on_when_its_time_has_come()
    {
        var first = runner.StartCoroutine(Blink());
        // The routine runs up to its first yield inside StartCoroutine, before any update.
        Assert.Equal("on", Steps());
        Run(0.9);
        Assert.Equal("", Steps());
        // At 1.1 seconds in all the wait of 1 is over. Yielding 0 holds the routine back only
        // briefly, so both remaining words fit into this stretch.
        Run(0.2);
        Assert.Equal("off end", Steps());
        Assert.False(runner.IsRunning(first));

        var second = runner.StartCoroutine(Blink());
        Assert.True(second > first);
        // Stopping a routine that has already ended gives INVALID_UID, as stopping a running one
        // does, and must not touch the second, which has an id of its own.
        Assert.Equal(SimpleCoroutine.INVALID_UID, runner.StopCoroutine(first));
        Assert.True(runner.IsRunning(second));
        Assert.Equal(SimpleCoroutine.INVALID_UID, runner.StopCoroutine(second));
        Assert.False(runner.IsRunning(second));

        IEnumerator<float> Blink()
        {
            steps.Add("on");
            yield return SimpleCoroutine.WaitForSeconds(1);
            steps.Add("off");
            yield return 0;
            steps.Add("end");
        }
    }

    /// <summary>
    /// The routine stops itself while the runner is in the middle of updating it, then starts a
    /// successor. The runner must drop the old one without losing the new one, whether the stop
    /// names one id or takes everything.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_routine_may_end_itself_and_leave_another_in_its_place(bool stopsAll)
    {
        var (self, successor) = (0L, 0L);
        self = runner.StartCoroutine(Replaced());
        runner.Update();
        Assert.True(runner.IsRunning(successor));
        Assert.False(runner.IsRunning(self));

        // A further start must not take the place of the successor, so both have to be running
        // afterwards.
        var next = runner.StartCoroutine(Endless());
        Assert.True(runner.IsRunning(successor) && runner.IsRunning(next));

        IEnumerator<float> Replaced()
        {
            // The first part runs inside StartCoroutine, when self is still 0. Yielding once puts
            // off the stop until the id has been assigned.
            yield return 0;
            if (stopsAll)
                runner.StopAllCoroutine();
            else
                runner.StopCoroutine(self);
            successor = runner.StartCoroutine(Endless());
        }
    }

    [Fact]
    public void One_that_fails_costs_only_itself()
    {
        var broken = runner.StartCoroutine(Broken());
        var other = runner.StartCoroutine(Endless());
        runner.Update();
        Assert.False(runner.IsRunning(broken));
        Assert.True(runner.IsRunning(other));
        Assert.Contains(Logged, line => line.Contains("the reason"));

        static IEnumerator<float> Broken()
        {
            // Yielding first moves the exception out of StartCoroutine and into Update, where the
            // runner has to catch and log it.
            yield return 0;
            throw new InvalidOperationException("the reason");
        }
    }

    /// <summary>
    /// Has no end of its own, so IsRunning can turn false only through the runner.
    /// </summary>
    private static IEnumerator<float> Endless()
    {
        while (true)
            yield return 0;
    }

    /// <summary>
    /// Writes its name when it begins, with "!" if Intent is on at that moment, and "/name" half a
    /// second later when it ends. One that fails leaves only the first word. Without a check it may
    /// play at once.
    /// </summary>
    private sealed class Event(RoutineTests test, string name, Func<bool>? check = null, bool fails = false) : EventCoroutine.INode
    {
        public bool Check() => check?.Invoke() ?? true;

        public IEnumerator Excute()
        {
            test.steps.Add(Intent.IsOn ? $"{name}!" : name);
            yield return Wait.Seconds(0.5f);
            if (fails)
                throw new InvalidOperationException(name);
            test.steps.Add($"/{name}");
        }
    }

    [Fact]
    public void Events_play_one_after_the_other_whatever_becomes_of_one()
    {
        new SceneObject("GameApp").Add<GameApp>();
        var mayPlay = false;
        var events = new EventCoroutine.Processor();
        events.Push(new Event(this, "a"));
        events.Push(new Event(this, "b", fails: true));
        // While mayPlay is false this one holds up the queue, so d has to wait behind it although
        // d itself could play.
        events.Push(new Event(this, "c", () => mayPlay));
        // The scope is closed long before d plays. The "!" in "d!" therefore shows that the queue
        // keeps the intent of the push and restores it for the event, while c plays without it.
        using (Intent.User.Resume())
            events.Push(new Event(this, "d"));
        Run(3);
        Assert.Equal("a /a b", Steps());

        mayPlay = true;
        Run(3);
        Assert.Equal("c /c d! /d", Steps());

        events.Push(new Event(this, "e"));
        events.Push(new Event(this, "unseen before the logout"));
        Run(0.2);
        // Destroying the GameApp cuts e off before its "/e" and drops the event waiting behind it.
        // The same processor must then work again with the next GameApp, which leaves "e f /f".
        GameApp.instance.Owner.Destroy();
        Run(1);
        new SceneObject("GameApp").Add<GameApp>();
        events.Push(new Event(this, "f"));
        Run(1);
        Assert.Equal("e f /f", Steps());
    }

    private sealed class Rounds(RoutineTests test) : Relay
    {
        protected override void InitRelay() => m_relays.AddRange([new Turn(this, "a"), new Turn(this, "b")]);

        private sealed class Turn(Rounds relay, string name) : Step
        {
            private int left;

            /// <summary>
            /// Reading this changes it: after OnExecute sets left to 1, the first read gives false
            /// and the second true. A turn thus lasts for two checks, and an additional read in
            /// between would shorten it.
            /// </summary>
            public override bool IsComplete => left-- == 0;

            protected override void OnExecute()
            {
                left = 1;
                relay.Add(name);
            }
        }

        private void Add(string name) => test.steps.Add(name);
    }

    [Fact]
    public void A_relay_takes_its_steps_in_turn()
    {
        new SceneObject("Relays").Add<RelayManager>();
        var relay = new Rounds(this);
        relay.Execute();
        Run(4.5);
        // After the last step the relay begins again with the first, hence the second "a".
        Assert.Equal("a b a", Steps());
        relay.Stop();
        Run(3);
        Assert.Equal("", Steps());
    }

    [Fact]
    public void A_sequence_waits_for_each_of_its_parts_and_can_be_used_again()
    {
        var waits = new InstructionSequence();
        waits.AddInstruction(Wait.Seconds(1));
        waits.AddInstruction(new MethodInvoke(() => steps.Add("now")));
        waits.AddInstruction(Wait.Seconds(1));
        var owner = new SceneObject("owner").Add<GameApp>();
        for (var round = 0; round < 2; round++)
        {
            // Five seconds pass between making or resetting the sequence and using it. A wait that
            // counted from its creation would be over at once, so this shows that time runs from
            // when the wait is reached.
            Run(5);
            var routine = owner.StartRoutine(Yield(waits));
            Run(0.9);
            Assert.Equal("", Steps());
            Run(0.3);
            Assert.Equal("now", Steps());
            // This makes about 1.9 seconds, within the second wait; the next 0.3 pass the total of
            // 2.
            Run(0.7);
            Assert.True(routine.IsRunning);
            Run(0.3);
            Assert.False(routine.IsRunning);
            // Takes the sequence back to its first part; without it the second round would have no
            // waits left to go through.
            waits.Reset();
        }

        owner.StartRoutine(Yield(new DelayedMethodInvoke(1, () => steps.Add("late"))));
        Run(1.1);
        Assert.Equal("late", Steps());

        // Wraps the waits in a routine of their own, so that they are run as a nested enumerator.
        static IEnumerator Yield(IEnumerator waits)
        {
            yield return waits;
        }
    }

    [Fact]
    public void Destroyers_count_game_time()
    {
        var (gone, hidden) = (new SceneObject("gone"), new SceneObject("hidden"));
        gone.Add<Destroyer>().Value = 1;
        // Both have 1 second, but this one is only switched off when the time is up, whereas the
        // other object is destroyed.
        var hiding = hidden.Add<Destroyer>();
        (hiding.DestroyType, hiding.Value) = (Destroyer.DestroyTypes.ExpiredTimeWithDeactive, 1);
        Run(0.9);
        Assert.True(gone.Exists() && hidden.Active);
        Run(0.2);
        Assert.False(gone.Exists() || hidden.Active);
    }
}
