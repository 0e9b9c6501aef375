/*
 * Checks the server's rules about realms and characters without any screens: which realm is
 * recommended and rewarded, who may reset a realm, and when a deletion is refused. Each test
 * prepares accounts directly on the server, then asks through a ThinClient and compares the
 * replies. Fill makes the realms unequal, and Guildhall is a feature added to the server that
 * objects to every deletion.
 */
using Server;
using Tests.Server;

namespace Tests.Features;

public sealed class RealmServerTests : ServerTest
{
    [Fact]
    public void The_smaller_realm_thanks_newcomers_and_both_stay_open()
    {
        Fill(E_REALM.TARSK, 5);
        using var player = new ThinClient();
        var login = player.LogIn(server, "newcomer");
        Assert.Equal((UserCreateStatus.NORMAL, UserCreateStatus.RECOMMENDED), (login.statusTarsk, login.statusHollin));

        player.Create(E_REALM.HOLLIN, "Erin", E_CHARACTER_INDEX.ARCHER);
        player.Create(E_REALM.HOLLIN, "Ork", E_CHARACTER_INDEX.TITAN);
        // Erin, the first to join the smaller realm, gets three letters of thanks; Ork, made next
        // on the same account, gets none.
        Assert.Equal([3, 0], new[] { "Erin", "Ork" }.Select(CountThanks));

        // Tarsk now has 35 characters against two in Hollin. It is still reported as normal, and
        // creating "Late" there must still work.
        Fill(E_REALM.TARSK, 30);
        Assert.Equal(UserCreateStatus.NORMAL, player.LogIn(server, "newcomer").statusTarsk);
        player.Create(E_REALM.TARSK, "Late", E_CHARACTER_INDEX.MAGE);
    }

    /// <summary>
    /// Level 14 is the last that may reset and 15 the first that may not; an account that is no
    /// guest is refused even at 14.
    /// </summary>
    [Theory]
    [InlineData(E_LOGIN_MEM_TYPE.GUEST, 14, E_RESULT.SUCCESSED)]
    [InlineData(E_LOGIN_MEM_TYPE.GUEST, 15, E_RESULT.FAILED)]
    [InlineData(E_LOGIN_MEM_TYPE.GOOGLE_PLUS, 14, E_RESULT.FAILED)]
    public void Only_a_guest_who_has_not_come_far_may_begin_a_realm_anew(E_LOGIN_MEM_TYPE type, int level, E_RESULT expected)
    {
        server.Give(new() { Serial = "guest", Name = "Igni", Class = E_CHARACTER_INDEX.MAGE, Level = level });
        server.Give(new() { Serial = "guest", Name = "Erin", Class = E_CHARACTER_INDEX.ARCHER });
        using var player = new ThinClient();
        player.LogIn(server, "guest");
        // The type is set after the login, on the account of the one player who is online, so the
        // request below meets it.
        server.Run(world => world.Players.Single().Account.State<Membership>().Type = type);
        Assert.Equal(expected, player.Ask<SC_ResetUserData>(new CS_ResetUserData { realm = E_REALM.TARSK }).eResult);

        var isReset = expected == E_RESULT.SUCCESSED;
        // The reset reaches Tarsk alone: of the mage and the archer, the archer in Hollin remains.
        Assert.Equal(isReset ? 1 : 2, player.LogIn(server, "guest").charInfoList.Length);
    }

    [Fact]
    public void A_character_who_is_needed_cannot_be_deleted()
    {
        Restart(extraFeatures: new Guildhall());
        var master = server.Give(new() { Serial = "master" });
        using var player = new ThinClient();
        player.LogIn(server, "master");
        var reply = player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = master });
        Assert.Equal((E_RESULT.FAILED_CANNOT_DELETE_CHARACTER_BECAUSE_OF_GUILD_MASTER, E_CHAR_STATE.NORMAL), (reply.eResult, reply.charState));
        // A new login shows that the refusal has left no pending deletion behind.
        Assert.False(player.LogIn(server, "master").charInfoList.Single().deleteReserved);
    }

    private void Fill(E_REALM realm, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // The count is part of the name, so that the two calls for Tarsk, with 5 and with 30,
            // do not give the same name twice. Each character has an account of its own.
            var name = $"{realm}{count}x{i}";
            server.Give(new() { Serial = name, Name = name, Class = realm == E_REALM.TARSK ? E_CHARACTER_INDEX.MAGE : E_CHARACTER_INDEX.ARCHER });
        }
    }

    private int CountThanks(string name) => server.Run(world =>
        world.Get<Mails>().LettersOf(world.Accounts.FindCharacter(name)!).Count(static letter => letter.Text == MailText.Of(TextEnum.Creation_Reward_Mail)));

    /// <summary>
    /// Handlers of CharacterRemoving can put in a refusal, which the reply then carries to the
    /// player.
    /// </summary>
    private sealed class Guildhall : Feature
    {
        protected override void Register() =>
            When<CharacterRemoving>(static asked => asked.Refusal = E_RESULT.FAILED_CANNOT_DELETE_CHARACTER_BECAUSE_OF_GUILD_MASTER);
    }
}
