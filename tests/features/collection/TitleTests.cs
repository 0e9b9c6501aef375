/*
 * Checks on the server which titles a character may wear, how a granted one runs out and what a
 * restart keeps. The tests play a thin client and change the world through server.Run, Restart and
 * the clock. Wear sends a request and returns the title in the answer, where 0 means none.
 */
using Server;

namespace Tests.Server;

public sealed class TitleTests : ServerTest
{
    private const int Rookie = 700001, FriendOfTarsk = 700011, FriendOfHollin = 700012, Hero = 700022;

    [Fact]
    public void Only_an_owned_title_of_the_realm_can_be_worn_and_it_outlives_a_restart()
    {
        var hero = new GivenCharacter { Rewards = [Title(Rookie), Title(FriendOfTarsk), Title(FriendOfHollin)] };
        var player = Play(hero);
        Assert.Equal([Rookie, FriendOfTarsk], player.Wait<SC_CharTitleList>().entries.Select(static entry => entry.titleIdx).Order());
        Assert.Equal(0, player.Wait<SC_CharTitleChange>().currTitleIndex);

        Assert.Equal(0, Wear(player, FriendOfHollin));
        Assert.Equal(FriendOfTarsk, Wear(player, FriendOfTarsk));
        // Hero is not owned, so the wish is refused and the answer repeats the title still worn,
        // not 0.
        Assert.Equal(FriendOfTarsk, Wear(player, Hero));

        var number = server.Run(static world => world.Players[0].Character.Number);
        Restart();
        Assert.Equal(FriendOfTarsk, server.Run(world => world.Accounts.FindCharacter(number)!.State<TitleBook>().Worn));
    }

    [Fact]
    public void A_title_for_some_days_is_prolonged_and_then_ends()
    {
        var player = Play(new());
        Assert.Equal(0, player.Wait<SC_CharTitleChange>().currTitleIndex);
        Give(7);
        server.Advance(TimeSpan.FromDays(5));
        // The second term counts from this grant: day 5 + 7 = day 12, not 14. So the title is
        // still worn on day 11.9 and gone on day 12.1.
        Give(7);
        Assert.Equal(Hero, Wear(player, Hero));
        server.Advance(TimeSpan.FromDays(6.9));
        Assert.Equal(Hero, Wear(player, Hero));
        server.Advance(TimeSpan.FromDays(0.2));
        Assert.Equal(0, player.Wait<SC_CharTitleChange>().currTitleIndex);
        Assert.Equal(0, Wear(player, Hero));

        void Give(int days) => server.Run(world => world.Grant(world.Players[0].Character, E_REWARD_WHY.RANK, Title(Hero, days)));
    }

    private static Reward Title(int index, int days = 1) => Reward.Of(E_REWARD_TYPE.CHARACTER_TITLE, days, index);

    private static int Wear(ThinClient player, int title) => player.Ask<SC_CharTitleChange>(new CS_CharTitleChange { titleIndex = title }).currTitleIndex;
}
