using System.Numerics;
using Brask;
using Engine;

namespace Tests;

public class CrowdTests
{
    private const int Players = 100, FramesPerReport = 8;

    private static readonly Vector3 Square = new(0, 0.3f, -26);

    [Fact]
    public void A_usual_frame_with_a_hundred_walking_players_allocates_nothing_for_them() => Walk.Run(Walking);

    private static void Walking()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        OfflineAccount.LogIn(E_REALM.TARSK, OfflineAccount.Character(1, E_CHARACTER_INDEX.WARRIOR, "Torgan", 12));
        CharacterManager.instance.SelectedCharacterNumber.Value = 1;
        SceneManager.instance.JoinPosition = Square;
        walk.Load(OfflineAccount.TarskMap);
        walk.Frame = 0.025;

        var alone = BytesOfUsualFrame(() => walk.Step());

        var crowd = Enumerable.Range(2, Players).Select(Arrive).ToArray();
        walk.Await(() => crowd.All(other => other.m_enabledParts), "their models", seconds: 60);
        var (report, frame) = (new SC_ActorMove(), 0);

        Assert.Equal(alone, BytesOfUsualFrame(StepWithReports));
        Assert.True(crowd.Count(other => other.CompareAIState(AIStateTypes.Move)) > Players / 2);

        // Each walks a circle of his own size.
        void StepWithReports()
        {
            for (var i = ++frame % FramesPerReport; i < Players; i += FramesPerReport)
            {
                var (sin, cos) = MathF.SinCos(i + frame * 0.02f);
                report.actorId = crowd[i].ActorID;
                report.pos = crowd[i].Owner.Position.ToPos3D();
                report.posTarget = (Square + new Vector3(sin, 0, cos) * (4 + i % 5)).ToPos3D();
                PacketFlow_Actor.SC_ActorMove(report);
            }
            walk.Step();
        }
    }

    /// <summary>The median: now and then a buffer still grows.</summary>
    private static long BytesOfUsualFrame(Action step)
    {
        var frames = new long[400];
        for (var i = 0; i < frames.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            step();
            frames[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return frames.Order().ElementAt(frames.Length / 2);
    }

    private static CharacterObject Arrive(int number)
    {
        E_CHARACTER_INDEX[] classes = [E_CHARACTER_INDEX.WARRIOR, E_CHARACTER_INDEX.MAGE, E_CHARACTER_INDEX.ARCHER, E_CHARACTER_INDEX.GUARDIAN];
        var data = CharacterManager.Create_PlayerCharacterObjectData(number, OfflineAccount.Character(number, classes[number % classes.Length], $"P{number}", 7));
        var other = CharacterManager.instance.CreateCharacter(data, CharacterTypes.NetPlayer, highQualityModel: false, loadPartyObj: false)!;
        other.SetActorID((uint)number);
        ActorManager.instance.Add(other);
        other.Controllers.BController.SetPositionFromServer(Square.ToPos3D(), Square.ToPos3D(), syncServerPos: true);
        other.AsyncCreateCharacterObject();
        return other;
    }
}
