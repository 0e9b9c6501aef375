/*
 * Tests how an Animator runs a state machine: transitions, events, speed, overrides, layers and
 * poses, and what is said about wrong files. The constructor puts an animator and a Receiver on
 * one object, gives it the Fighter machine and steps until Idle is entered. From then on entered
 * states and received events go into one list, so their common order can be compared. Tests set
 * parameters by hash, step frames, and read and empty the list through Told.
 */
using System.Text;
using Engine;

namespace Tests;

public class AnimatorTests : HostTest
{
    /// <summary>
    /// A To directly below Layer can be taken from any state, even from its own target; one inside
    /// a State only from there. OnNothing has no method in the Receiver.
    /// </summary>
    private const string Fighter = """
        <StateMachine>
          <Trigger Name="Attack" />
          <Int Name="AttackValue" />
          <Bool Name="Move" />
          <Float Name="Pace" Value="1" />
          <Layer>
            <State Name="Idle" Length="2" Loops="true" />
            <State Name="Move" Length="1" Loops="true" SpeedBy="Pace">
              <Event At="0" Name="OnStep" Text="left" />
              <Event At="0.5" Name="OnStep" Text="right" />
              <To State="Idle" When="!Move" />
            </State>
            <State Name="Attack" Length="0.8">
              <Event At="0.3" Name="OnHit" Int="7" />
              <Event At="0.3" Name="OnNothing" />
              <To State="Attack2" When="AttackValue=1" After="0.5" Blend="0.1" />
              <To State="Idle" />
            </State>
            <State Name="Attack2" Length="0.05">
              <Event At="0.02" Name="OnHit" Int="8" />
              <To State="Idle" />
            </State>
            <To State="Attack" When="Attack, AttackValue&lt;2" Blend="0.2" />
            <To State="Move" When="Move" />
          </Layer>
        </StateMachine>
        """;

    private readonly Animator animator;
    private readonly Receiver receiver;

    public AnimatorTests() : base(new AnimatorSystem())
    {
        var model = new SceneObject("Model");
        receiver = model.Add<Receiver>();
        animator = model.Add<Animator>();
        animator.Machine = Read(Fighter);
        // Added before the first step, so that the entry into Idle is heard as well.
        animator.OnState.Add(change => receiver.Told.Add(change.State.Name));
        Step(2);
        Assert.Equal("Idle", Told());
    }

    /// <summary>
    /// The blend runs from 0.88 to 0.96 and the event lies at 0.94, when Idle has already been
    /// entered. A frame of 0.1 jumps over the rest of the blend, and the event must still come,
    /// once.
    /// </summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.025f)]
    public void An_event_within_the_last_blend_comes_at_any_frame_rate(float frame)
    {
        animator.Machine = Read("""
            <StateMachine>
              <Layer>
                <State Name="Swing" Length="1">
                  <Event At="0.94" Name="OnHit" Int="1" />
                  <To State="Idle" After="0.88" Blend="0.08" />
                </State>
                <State Name="Idle" Length="1" Loops="true" />
              </Layer>
            </StateMachine>
            """);
        // At speed 0 the steps only enter Swing; its time stays at 0 until the loop below advances
        // it by hand.
        animator.Speed = 0;
        Step(2);

        animator.Speed = 1;
        for (var time = 0f; time < 1.5f; time += frame)
            animator.Advance(frame);

        Assert.Equal(["Swing", "Idle", "1 in Swing"], receiver.Told);
    }

    private sealed class Receiver : Component
    {
        public List<string> Told = [];

        /// <summary>
        /// Must not be chosen for an event that carries a text: "no foot" in the list would show
        /// the wrong overload.
        /// </summary>
        private void OnStep() => Told.Add("no foot");

        private void OnStep(string foot) => Told.Add(foot);

        /// <summary>
        /// Names the state that the event came from, which during a blend need not be the current
        /// one.
        /// </summary>
        public void OnHit(ClipEvent moment) => Told.Add($"{moment.Int} in {moment.State.Name}");
    }

    /// <summary>
    /// The lookup finds nothing, so the states in these texts have to give their own Length.
    /// </summary>
    private static StateMachine Read(string text) =>
        MotionFile.ReadMachine(Encoding.UTF8.GetBytes(text), "Fighter", static _ => null);

    private static int Hash(string name) => NameHash.Of(name);

    private string Told()
    {
        var text = string.Join(", ", receiver.Told);
        receiver.Told.Clear();
        return text;
    }

    [Fact]
    public void A_trigger_attacks_once_and_hits_on_time()
    {
        animator.Set(Hash("Attack"), true);
        // Setting an unknown parameter does nothing, and it reads as false.
        animator.Set(Hash("NoSuchParameter"), true);
        Assert.True(animator.GetBool(Hash("Attack")));
        Step();
        Assert.Equal((Hash("Attack"), Hash("AnyState -> Attack")), (animator.State().Hash, animator.Transition()));
        // The transition has used the trigger up; otherwise it would attack again at once.
        Assert.False(animator.GetBool(Hash("Attack")) || animator.GetBool(Hash("NoSuchParameter")));

        // The frame of entry counts no time. Seventeen more make 0.283 seconds, short of the hit
        // at 0.3, and two more make 0.317, by which time the blend of 0.2 is over too.
        Step(17);
        Assert.Equal("Attack", Told());
        Step(2);
        Assert.Equal("7 in Attack", Told());
        Assert.Equal(0, animator.Transition());
        Step(40);
        Assert.Equal("Idle", Told());
    }

    [Fact]
    public void Every_state_is_seen_for_a_frame_however_short_it_is()
    {
        animator.Set(Hash("AttackValue"), 1);
        animator.Set(Hash("Attack"), true);
        var seen = new List<string>();
        for (var i = 0; i < 6; i++)
        {
            // A frame of 0.3 is six times as long as Attack2. The third frame is past After 0.5
            // and enters it, and only the fourth may leave it, telling its hit on the way.
            Host.Step(0.3);
            seen.Add(animator.State().Name);
        }
        Assert.Equal(["Attack", "Attack", "Attack2", "Idle", "Idle", "Idle"], seen);
        Assert.Equal("Attack, 7 in Attack, Attack2, 8 in Attack2, Idle", Told());

        // The same skill again, while it still plays: only a new trigger does that.
        animator.Set(Hash("AttackValue"), 0);
        // Six frames are 0.1 seconds, so each attack is cut off or checked before its hit at 0.3,
        // and the list holds the entries alone.
        for (var i = 0; i < 2; i++)
        {
            animator.Set(Hash("Attack"), true);
            Step(6);
        }
        Assert.Equal("Attack, Attack", Told());
    }

    [Fact]
    public void Loops_tell_their_events_each_time_and_speed_counts()
    {
        animator.Set(Hash("Move"), true);
        // One frame to enter, then 121 of play, about 2.02 loops: left at 0, 1 and 2, right at 0.5
        // and 1.5. Time counts on over the loops.
        Step(1 + 121);
        Assert.Equal("Move, left, right, left, right, left", Told());
        Assert.Equal(2.02, animator.State().Time, 0.01);

        // Pace and Speed multiply: 0.5 times 2 is normal speed, and half a second leads past the
        // right step at 2.5.
        animator.Set(Hash("Pace"), 0.5f);
        animator.Speed = 2;
        Step(30);
        Assert.Equal("right", Told());
        animator.Speed = 0.001f;
        Step(60);
        Assert.Equal("", Told());

        // A hitch of several loops leaves none out.
        (animator.Speed, Clock.Scale) = (10, 1);
        animator.Set(Hash("Pace"), 1);
        // At tenfold speed this one frame covers three seconds, from about 2.52 to 5.52, with
        // three steps of each foot.
        Host.Step(0.3);
        Assert.Equal("left, right, left, right, left, right", Told());
    }

    [Fact]
    public void A_state_that_begins_while_its_animator_stands_still_tells_its_first_event()
    {
        animator.Speed = 0;
        animator.Set(Hash("Move"), true);
        // The state is entered, but its event at 0 waits until time moves and is not lost
        // meanwhile.
        Step(3);
        Assert.Equal("Move", Told());
        animator.Speed = 1;
        Step(2);
        Assert.Equal("left", Told());
    }

    [Fact]
    public void Play_leaves_out_what_lies_before_and_stops_at_the_last_pose()
    {
        // The start lies past the hit at 0.3, so no hit is told.
        animator.PlayAt(Hash("Attack"), 0, 0.4);
        Step(10);
        Assert.Equal("Attack", Told());
        // A place far beyond the end is held to the end; the state is still told, then left for
        // Idle.
        animator.PlayAt(Hash("Attack"), 0, 999);
        Step();
        Assert.Equal("Attack, Idle", Told());
        animator.Play(Hash("NoSuchState"));
        Assert.Equal(Hash("Idle"), animator.State().Hash);
    }

    [Fact]
    public void Overrides_replace_motions_by_name_and_keep_the_place()
    {
        animator.Set(Hash("Attack"), true);
        Step(25);
        Assert.Equal("Attack, 7 in Attack", Told());
        // A share of the length, not seconds: 0.4 of 0.8 seconds gives 0.5.
        var time = animator.State().Time;

        animator.Overrides = new MotionOverrides(animator.Machine!)
        {
            ["Attack"] = new Motion("Skill_12", 4, events: [new MotionEvent(1, "OnHit", 1), new MotionEvent(3, "OnHit", 3)]),
        };
        // As code does that puts everything back where it was.
        animator.Play(Hash("Attack"), 0, time);
        Assert.Equal((time, 4), (animator.State().Time, animator.FindMotion("Attack")!.Length));
        // Half of the new length of 4 is second 2, so the event at 1 is left out and the one at 3
        // comes within the 100 frames. Going back to the same place does not tell the state again.
        Step(100);
        Assert.Equal("3 in Attack", Told());
        animator.Overrides = null;
        Assert.Equal(0.8f, animator.State().Length);
    }

    [Fact]
    public void Events_may_end_everything_and_an_object_that_comes_back_begins_anew()
    {
        // Makes the object inactive in the middle of the animator's own frame, which has to bear
        // that without an error in the log.
        animator.OnEvent.Add(_ => animator.Owner.Active = false);
        animator.Set(Hash("Attack"), true);
        Step(30);
        animator.Owner.Active = true;
        Step(2);
        Assert.Equal("Attack, 7 in Attack, Idle", Told());
        animator.Machine = null;
        Step();
        Assert.Equal((false, 0), (animator.IsReady, animator.State().Hash));
        Assert.Empty(Logged);
    }

    [Theory]
    [InlineData("<State Name=\"Idle\" Length=\"1\"><To State=\"Idel\" /></State>", "line 2: To there is no state Idel in this layer")]
    [InlineData("<State Name=\"Idle\" Lenght=\"1\" />", "line 2: State has no 'Lenght', did you mean Length?")]
    [InlineData("<State Name=\"Idle\" />", "line 2: State Idle needs a Length: no model has a movement for it")]
    [InlineData("<State Name=\"I\" Length=\"1\" /><To State=\"I\" When=\"Runs\" />",
        "line 2: To there is no parameter 'Runs', did you mean Run?")]
    [InlineData("<Event Name=\"OnHit\" />", "line 2: Event does not belong into Layer")]
    public void A_wrong_file_says_where(string layer, string problem)
    {
        var text = $"<StateMachine><Bool Name=\"Run\" />\n<Layer>{layer}</Layer></StateMachine>";
        Assert.Equal(problem, Assert.Throws<InvalidDataException>(() => Read(text)).Message);
    }

    [Fact]
    public void All_that_moves_and_sounds_in_the_content_can_be_read()
    {
        Assets.Open(Assets.FindContentFolder());
        foreach (var file in Assets.Content.Files)
        {
            // The ending decides the type to load; files with other endings pass unread.
            Type? type = file.Extension switch
            {
                ".states" => typeof(StateMachine),
                ".motion" => typeof(Motion),
                ".glb" => typeof(ModelData),
                ".score" or ".ogg" or ".wav" or ".mp3" => typeof(SoundClip),
                _ => null,
            };
            // On failure the test shows what the loader logged.
            Assert.True(type is null || Assets.Load(file.Path, type) is not null, string.Join('\n', Logged));
        }
    }

    [Fact]
    public void Poses_blend_and_layers_lie_on_top()
    {
        static ClipData Raise(int bone, string name, float height) =>
            new(name, 1, [new ClipTrack { Bone = bone, BoneName = name, PositionTimes = [0], Positions = [new(0, height, 0)] }]);

        // The clips name bone 0, but here hip is 1 and head is 2: tracks have to find their bones
        // by name, and "other" must stay at 0.
        var skeleton = new SkeletonData(
        [
            new Bone("other", -1, BonePose.Identity),
            new Bone("hip", -1, BonePose.Identity),
            new Bone("head", 1, BonePose.Identity),
        ]);
        var low = new AnimatorState("low", new Motion("low", 1, movement: Raise(0, "hip", 1)));
        var high = new AnimatorState("high", new Motion("high", 1, movement: Raise(0, "hip", 3)));
        low.Transitions = [new StateTransition("up", high) { Blend = 0.5f }];
        var nod = new AnimatorState("nod", new Motion("nod", 1, movement: Raise(0, "head", 4)));
        var neck = new StateLayer("neck", [nod]) { Weight = 0.25f };
        animator.Machine = new StateMachine("poses", [], [new StateLayer("body", [low, high]), neck]);
        Step(2);
        // The hip has the 1 of the low motion, and the head a quarter of 4 by the layer's weight.
        Assert.Equal("0 1 1", Heights());
        // Fifteen frames are half of the blend of 0.5 seconds, so the hip is midway between 1 and
        // 3.
        Step(15);
        Assert.Equal("0 2 1", Heights());
        animator.SetWeight(1, 0);
        Step(20);
        Assert.Equal("0 3 0", Heights());

        string Heights()
        {
            var pose = new BonePose[3];
            animator.Pose(skeleton, pose);
            return string.Join(" ", pose.Select(bone => MathF.Round(bone.Position.Y, 1)));
        }
    }

    /// <summary>
    /// 0.5 times 60 is 30. 5 times 60 is cut to the limit of 40. -5 gives -40, which the weight
    /// halves to -20, read as 340.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1, 30)]
    [InlineData(5, 1, 40)]
    [InlineData(-5, 0.5f, 340)]
    public void A_bone_turns_as_far_as_a_parameter_says_up_to_its_limit(float sight, float weight, float yaw)
    {
        animator.Machine = Read("""
            <StateMachine>
              <Float Name="Sight" />
              <Layer>
                <State Name="Look" Length="1" Loops="true" />
                <Turn Bone="head" By="Sight" Yaw="60" Limit="40" />
              </Layer>
            </StateMachine>
            """);
        animator.Set(Hash("Sight"), sight);
        animator.SetWeight(0, weight);
        Step(2);
        var pose = new BonePose[1];
        animator.Pose(new SkeletonData([new Bone("head", -1, BonePose.Identity)]), pose);
        Assert.Equal(yaw, Angles.Of(pose[0].Rotation).Y, 0.1f);
    }

    [Fact]
    public void Playing_allocates_nothing()
    {
        animator.Set(Hash("Move"), true);
        Step(100);
        // Room for 100 entries, so that the list itself need not grow while the frames are
        // measured.
        receiver.Told = new(100);
        Assert.Equal(0, Allocations.Of(() => Step(50)));
    }
}
