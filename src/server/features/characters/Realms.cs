namespace Server;

/// <summary>Keeps the realms in balance: newcomers are drawn to the smaller one, and kept out of one that is far larger.</summary>
internal sealed class Realms : Feature
{
    private const int RecommendedLead = 5;

    protected override void Register() => OnLoggedIn<CS_ResetUserData>(Reset);

    /// <summary>On a server for a few players both are always open; the smaller one is recommended.</summary>
    public UserCreateStatus StatusOf(E_REALM realm)
    {
        var (own, other) = (CountIn(realm), CountIn(realm == E_REALM.TARSK ? E_REALM.HOLLIN : E_REALM.TARSK));
        return other >= own + RecommendedLead && other > own * 2 ? UserCreateStatus.RECOMMENDED : UserCreateStatus.NORMAL;
    }

    /// <summary>Thanks an account for its first character in a recommended realm.</summary>
    public void Reward(Character character)
    {
        var isFirst = World.Accounts.CharactersOf(character.Account).Count(other => other.Realm == character.Realm) == 1;
        var welcome = character.User.State<RealmWelcome>();
        if (!isFirst || welcome.IsRewarded)
            return;

        welcome.IsRewarded = true;
        var rewards = World.Get<Packages>().ContentsOf(character, Tables.Config(Keys.RecommendRealmRewardPackage).IntValue);
        World.Get<Mails>().Send(character, MailText.Of(TextEnum.Creation_Reward_Mail), [.. rewards]);
    }

    private int CountIn(E_REALM realm) => World.Accounts.CharactersIn(realm).Count;

    /// <summary>Lets a guest who has not come far begin anew in a realm.</summary>
    private void Reset(Player player, CS_ResetUserData request)
    {
        var (account, characters) = (player.Account, World.Accounts.CharactersOf(player.Account));
        var limit = Tables.Config(Keys.AccountDelete).IntValue;
        if (request.realm is not (E_REALM.TARSK or E_REALM.HOLLIN) || player.Selected is not null
            || account.State<Membership>().Type != E_LOGIN_MEM_TYPE.GUEST || characters.Exists(character => character.Level >= limit))
        {
            player.Refuse<SC_ResetUserData>(E_RESULT.FAILED);
            return;
        }

        foreach (var character in characters.Where(character => character.Realm == request.realm))
            World.Get<Characters>().Delete(character);
        World.Accounts.Forget(account.In(request.realm));
        if (account.State<LastPlayed>().Realm == request.realm)
            account.State<LastPlayed>().Realm = E_REALM.NONE;
        player.Send(new SC_ResetUserData { eResult = E_RESULT.SUCCESSED });
    }

    private sealed class RealmWelcome
    {
        public bool IsRewarded { get; set; }
    }
}

/// <summary>Through which service the account last logged in.</summary>
internal sealed class Membership
{
    public E_LOGIN_MEM_TYPE Type { get; set; }
}
