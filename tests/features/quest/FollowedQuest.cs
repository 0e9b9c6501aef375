using Server;

namespace Tests;

/// <summary>A quest that the hero follows by himself. It goes on after whatever takes him away from its field.</summary>
public static class FollowedQuest
{
    private const int WolfHides = 1010203;

    private static int Followed => QuestManager.instance.UserTargetQuest?.QuestGroupIndex ?? 0;

    public static void FollowQuest(this Walk walk)
    {
        walk.Server.Run(static world => world.Get<Quests>().Begin(world.Players[0], WolfHides));
        walk.Await(static () => Followed == WolfHides);
    }

    public static void ExpectToGoOn() =>
        Assert.Equal((WolfHides, true), (Followed, CharacterManager.instance.Player!.Controllers.BController is PlayerController { IsAutoBattle: true }));
}
