/*
 * Tests what the server keeps about a character by sending requests as a client and reading the
 * replies and notices. The helpers at the end reach into the world directly where that is shorter,
 * for instance to spend vigor. They find their character by the name Player1, which the tests take
 * to be the first who plays.
 */
namespace Tests.Server;

/// <summary>Vigor, dyes and visits, as the server keeps them.</summary>
public class CharacterStatusTests : ServerTest
{
    /// <summary>
    /// A reset costs 20, and he has 15 cash of his own and 50 diamonds, 65 in all. 15 + 5 is right
    /// and leaves 45. 15 + 4 falls short, 0 + 20 leaves his own cash unused, and 120 - 100 makes 20
    /// with a negative part. With no vigor spent, even the right price is refused.
    /// </summary>
    [Theory]
    [InlineData(0, 15, 5, E_RESULT.FAILED_PROHIBIT)]
    [InlineData(1, 15, 5, E_RESULT.SUCCESSED)]
    [InlineData(1, 15, 4, E_RESULT.FAILED_RESET_VIGOR_PRICE)]
    [InlineData(1, 0, 20, E_RESULT.FAILED_RESET_VIGOR_PRICE)]
    [InlineData(1, 120, -100, E_RESULT.FAILED_RESET_VIGOR_PRICE)]
    public void A_reset_takes_the_own_cash_first_and_only_when_vigor_is_missing(uint spent, int cash, int diamonds, E_RESULT expected)
    {
        var player = Play(new() { Cash = 15, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 50)] });
        Spend(spent);
        var reply = Reset(player, cash, diamonds);
        Assert.Equal((expected, expected == E_RESULT.SUCCESSED ? 45 : 65), (reply.eResult, reply.remainCharCash + reply.remainUserCash));
    }

    [Fact]
    public void Resets_end_at_the_daily_limit_and_the_next_day_restores_everything()
    {
        var player = Play(new() { Cash = 1000 });
        // The price doubles from 20 to 80. The three paid resets take 140 of 1000 cash, so the
        // fourth is refused for the limit and not for want of money.
        foreach (var (price, expected) in new[] { (20, true), (40, true), (80, true), (80, false) })
        {
            // Without this the reset would be refused because no vigor is missing.
            Spend(10);
            Assert.Equal(expected, Reset(player, price, 0).eResult == E_RESULT.SUCCESSED);
        }
        // The third reset filled vigor up to 1000, and the 10 points spent after it were not given
        // back: 990, with 3 resets counted.
        Assert.Equal((990u, 3u), LastNotice());
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal((1000u, 0u), LastNotice());

        (uint, uint) LastNotice()
        {
            player.CatchUp();
            return player.TakeAll<SC_CharacterVigor>().Select(notice => (notice.vigor, notice.resetCount)).Last();
        }
    }

    [Fact]
    public void The_kill_after_the_last_point_of_vigor_brings_half()
    {
        var player = Play();
        // Leaves one point of 1000, which the first kill uses up.
        Spend(999);
        server.Run(world =>
        {
            var hero = world.Players.Single().Actor!;
            // Two monsters of one row are worth the same, so a difference in experience comes from
            // vigor. ToList fixes the choice before the first blow changes anything.
            foreach (var monster in hero.Host.Actors.OfType<Monster>().GroupBy(monster => monster.Row).First(kind => kind.Count() > 1).Take(2).ToList())
                world.Get<Vitals>().Hurt(monster, hero, monster.Health, isShown: false);
        });
        // Arguments are evaluated from left to right, so the first Wait takes the first kill and
        // the second Wait the next. If the first brings 100, the second must bring 50.
        Assert.Equal(player.Wait<SC_KillMobReward>().nRewardExp, 2 * player.Wait<SC_KillMobReward>().nRewardExp);
    }

    [Fact]
    public void An_absent_character_can_be_visited_and_an_unknown_one_cannot()
    {
        var player = Play();
        server.Give(new() { Name = "Absent", Level = 7 });
        var absent = server.Run(world => world.Accounts.FindCharacter("Absent")!.Number);
        var profile = player.Ask<SC_CharacterPublicInfo>(new CS_CharacterPublicInfo { charNo = absent }).publicCharacter;
        Assert.Equal(7, profile.lv);
        // Empty slots hold 0 and have no item to send.
        Assert.Equal(profile.characterPreset.equipPreset.snArr.Where(serial => serial != 0), profile.itemList.Select(item => item.itemSerial));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, player.Ask<SC_CharacterPublicInfo>(new CS_CharacterPublicInfo { charNo = absent + 1 }).result);
    }

    [Fact]
    public void A_dye_gives_only_its_own_colours_and_only_when_the_result_is_kept()
    {
        const int SkinDye = 180052, Color = 102;
        var (player, other) = (Play(new() { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, SkinDye)] }), Play());
        var serial = server.Run(world => Hero(world).State<Bag>().StackOf(SkinDye).itemSerial);
        // In order: there is nothing to keep yet; colour 1 is not of this dye; 102 is; its result
        // is kept; and it can be kept once. He owns a single dye, so the refused use must not
        // consume it, or the third step would fail.
        Assert.Equal([false, false, true, true, false], [Keep(), Use(color: 1), Use(Color), Keep(), Keep()]);
        Assert.Equal(Color, other.Wait<SC_CharacterForm>().pForm[(int)E_CHARACTER_FORM.SKIN_COLOR]);

        bool Use(int color) => player.Ask<SC_FieldUseItem>(new CS_FieldUseItem { itemSerial = serial, useCount = 1, option = color }).result == E_RESULT.SUCCESSED;

        bool Keep() => player.Ask<SC_CharacterColorDye>(new CS_CharacterColorDye()).eResult == E_RESULT.SUCCESSED;
    }

    private static Character Hero(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;

    private void Spend(uint points) => server.Run(world => world.Get<Vigors>().Spend(Hero(world), points));

    private SC_ResetCharacterVigor Reset(ThinClient player, int cash, int diamonds) => player.Ask<SC_ResetCharacterVigor>(
        new CS_ResetCharacterVigor { charNo = server.Run(world => Hero(world).Number), reqUseCharCash = cash, reqUseUserCash = diamonds });
}
