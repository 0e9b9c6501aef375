/*
 * Tests enchanting artifact slots against a running server, through the same request packets a
 * client sends. One test enchants a single slot again and again and compares each reply with its
 * own tally of level and scrolls; the other sends requests that must be refused and checks that
 * the gold stays untouched.
 */
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests;

public sealed class ArtifactTests : ServerTest
{
    private const int Scroll = 705001, Chances = 40;

    [Fact]
    public void Each_attempt_costs_but_only_some_raise_the_slot_and_its_stats()
    {
        var player = Play(new() { Level = 30, Gold = 1_000_000, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 500, Scroll)] });
        var (power, scrolls, level) = (Power(), 500, 0);
        var results = new HashSet<E_RESULT>();
        // Forty attempts cannot use up the 500 scrolls: the dearest step, from level 9, takes 4,
        // so at most 160 go.
        for (var i = 0; i < Chances && level < 10; i++)
        {
            var reply = Enchant(1, 1);
            results.Add(reply.result);
            Assert.Equal(reply.result == SUCCESSED ? level + 1 : level, reply.resultEnchantLevel);
            // The price follows the level before the attempt and is due on failure too: 1 scroll
            // from level 0 or 1, 2 from level 2, 4 from level 8.
            scrolls -= 1 + (level + 1) / 3;
            Assert.Equal(scrolls, reply.remainItemAmount);
            level = reply.resultEnchantLevel;
        }
        Assert.Equal([SUCCESSED, FAILED_ARTIFACT_ENCHANT], results.Order());
        Assert.True(Power() > power);

        // The highest level is enough for all steps.
        var (steps, highest) = server.Run(static world => (world.Tables.Rows<ArtifactEnchantData>(), world.Tables.Rows<CharacterLevelData>().Max(static row => row.Level)));
        Assert.All(steps, step => Assert.InRange(step.RequireCharacterLevel, 0, highest));
        Assert.Equal(level, AfterKill(static world => world.Fill(Me(world), new SC_CharacterSelect()).artifactEnchantInfo.Single().enchantLevel));

        SC_CharacterArtifactEnchant Enchant(int artifact, int slot) => player.Ask<SC_CharacterArtifactEnchant>(new CS_CharacterArtifactEnchant { artifactIndex = artifact, slotIndex = slot });
        float Power() => server.Run(static world => world.Get<Stats>().Of(Me(world)).statArr.Sum());
    }

    [Fact]
    public void Unknown_slots_and_what_the_character_lacks_are_refused_for_nothing()
    {
        var player = Play(new() { Level = 11, Gold = 1_000 });
        // The answers stand in the order of the requests. Slot 257 would become 1, an existing
        // slot, if it were cut to a byte.
        Assert.Equal([FAILED_NOT_EXIST_ARTIFACT_INFO, FAILED_NOT_EXIST_ARTIFACT_INFO, FAILED_CHARACTER_LEVEL_LIMIT, FAILED_NOT_ENOUGH_MATERIAL],
            new[] { (9, 1), (1, 257), (3, 1), (1, 1) }.Select(slot => player.Ask<SC_CharacterArtifactEnchant>(new CS_CharacterArtifactEnchant { artifactIndex = slot.Item1, slotIndex = slot.Item2 }).result));
        Assert.Equal(1_000, server.Run(static world => Me(world).Balance(CurrencyType.Gold)));
    }

    private static Character Me(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;
}
