/*
 * Checks animated figures and levels of detail in a host without a window. The first test reads
 * the motion of a bone from an object held in the hand; the second steps a camera and a LodGroup
 * at several distances and asks which visuals were seen.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class FigureTests : ContentTest
{
    [Fact]
    public void One_motion_moves_many_skeletons_without_allocating()
    {
        var track = new ClipTrack { Bone = 0, BoneName = "Hand", PositionTimes = [0, 1], Positions = [Vector3.Zero, Vector3.UnitY] };
        var motion = new Motion(new ClipData("Raise", 1, [track]));
        using var host = EngineHost.Start(new NoDisplay());
        // Hand is bone 0 in the first skeleton and bone 1 in the second, while the track says 0.
        // Both hands rise only if the track finds its bone by name.
        SceneObject[] held = [Figure(motion, "Hand"), Figure(motion, "Foot", "Hand")];
        // Twenty steps of 0.05 s play the clip of one second to its end, where the hand is at Y =
        // 1, and get first-time work done before allocations are counted.
        for (var frame = 0; frame < 20; frame++)
            host.Step(0.05);

        Assert.Equal(0, Allocations.Of(() => host.Step(0.05)));
        Assert.All(held, static item => Assert.Equal(1, item.Position.Y, 0.01));
    }

    [Theory]
    [InlineData(4, true, false)]
    [InlineData(15, true, true)]
    [InlineData(60, false, true)]
    [InlineData(400, false, false)]
    public void Only_the_level_of_detail_for_the_distance_is_seen(float distance, bool isFineSeen, bool isCoarseSeen)
    {
        using var host = EngineHost.Start(new NoDisplay());
        new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        var group = new SceneObject("Figure") { Position = new(0, 0, distance) }.Add<LodGroup>();
        // The parts share level 1, so both are seen at 15; at 4 only the fine one, at 60 only the
        // coarse one, and at 400 neither.
        var (fine, coarse) = (Part(0, 1), Part(1, 2));

        host.Step(Frame);
        host.Step(Frame);

        Assert.Equal((isFineSeen, isCoarseSeen), (fine.IsSeen, coarse.IsSeen));

        MeshVisual Part(params int[] levels)
        {
            var visual = new SceneObject("Part", group.Owner).Add<MeshVisual>();
            visual.Show(Primitives.Plane(1, 1), new Material());
            foreach (var level in levels)
                group.Levels[level].Visuals.Add(visual);
            return visual;
        }
    }

    /// <returns>What the figure holds.</returns>
    private static SceneObject Figure(Motion motion, params string[] bones)
    {
        var figure = new SceneObject("Figure");
        figure.Add<Animator>().Machine = new StateMachine("Figure", [], [new StateLayer("", [new AnimatorState("Raise", motion)])]);
        figure.Add<Skeleton>().Model = new ModelData { Parts = [], Skeleton = new([.. bones.Select(static name => new Bone(name, -1, BonePose.Identity))]) };
        var hand = new SceneObject("Hand", figure);
        hand.Add<OnBone>().Bone = "Hand";
        return new SceneObject("Held", hand);
    }
}
