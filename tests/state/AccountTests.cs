/*
 * Checks how account data, per-character options and currencies follow what the server sends. The
 * scenarios that use the shared UserDataStorage are static methods started through
 * FreshProcess.Run, so that they begin with storage no other test has filled; the two currency
 * tests build their own AccountInformation and run in place. LogIn fills the shared account up to
 * the realm list, and Select then picks a character. A scenario that ends the session has to step
 * the host before it reads what the logout cleared.
 */
using Engine;

namespace Tests.State;

public sealed class AccountTests : IDisposable
{
    private const long MasterNumber = 5;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>An account with one character on each realm, logged in as far as the choice of a character.</summary>
    private static Host LogIn()
    {
        var host = new Host();
        var characters = new SceneObject("characters").Add<CharacterManager>();
        Account.SetLoginInfo(new() { masterNo = MasterNumber, szConnectPass = "pass" });
        UserDataStorage.AccountLocalInfo.SetMasterNumber(MasterNumber);
        // representUserNo 20 belongs to the entry of realm 2, so that realm becomes the selected
        // one. Its characters are those with userNo 20, which leaves out 12, and uiOrder puts 14
        // (1) before 13 (2). Both have index 1000003, which the bought indices therefore hold
        // once.
        Account.SetRealmList(new()
        {
            userInfoList = [new() { userNo = 1234567890, realm = 1 }, new() { userNo = 20, realm = 2 }],
            representUserNo = 20,
            charInfoList =
            [
                new() { userNo = 20, charNo = 13, characterIndex = 1000003, uiOrder = 2 },
                new() { userNo = 1234567890, charNo = 12, characterIndex = 1000002 },
                new() { userNo = 20, charNo = 14, characterIndex = 1000003, uiOrder = 1 },
            ],
        });
        foreach (var number in (long[])[12, 13])
            characters.CharacterObjectDataList.Value.Add(number, new() { CharacterNumber = number, CharacterNick = $"nick{number}" });
        return host;
    }

    /// <summary>
    /// Does both halves of a selection: the account takes the character with its currencies, then
    /// the local options turn to that character. The number must come from the realm list in LogIn,
    /// but not from the selected realm: 12 is accepted while realm 2 is selected.
    /// </summary>
    private static void Select(long character)
    {
        Assert.True(Account.SetSelectedCharacter(new() { charNo = character, coin = 500, emerald = 3 }));
        UserDataStorage.AccountLocalInfo.OnSelectCharacter(character);
    }

    [Fact]
    public void The_account_is_what_the_server_tells_and_ends_with_the_logout() => FreshProcess.Run(PlayAndLogOut, folder);

    private static void PlayAndLogOut(string folder)
    {
        AppFolders.Persistent = folder;
        using var host = LogIn();
        var realm = Account.SelectedRealm!;
        Assert.Equal((2, 2), (realm.Index, Account.LastRealmIndexFromServer));
        Assert.Equal([14, 13], realm.CharacterOrderInfos.Select(character => character.charNo));
        Assert.Equal([1000003u], realm.BoughtCharacterIndices);

        // Realm 1 is already in the list, so the count stays 2. With no character selected yet,
        // the nickname ends with the last six digits of the user number.
        Account.SetSelectedRealm(new SC_SelectUserRealm { realm = 1, userNo = 1234567890, userCash = 100, userCashBonus = 50, opal = 9 });
        Assert.EndsWith("567890", Account.SelectedRealm!.NickName, StringComparison.Ordinal);
        Assert.True(Account.IsCachedRealmIndex(1));
        Assert.Equal(2, Account.RealmInfos.Count);

        Select(12);
        Assert.Equal("nick12", Account.SelectedRealm.NickName);
        // Gold and emerald come from the answer in Select, while cash joins the realm's two parts:
        // 100 + 50 = 150.
        Assert.Equal((500, 3, 150), (
            Account.GetCurrency(CurrencyType.Gold, 0), Account.GetCurrency(CurrencyType.Emerald, 0), Account.GetCurrency(E_PRICE_TYPE.CASH)));

        // Counts up to the last line, so 0 shows two things: the logout tells this listener
        // nothing, and a notification after it no longer reaches the listener.
        var heard = 0;
        UserDataStorage.AccountInfo.AddListenerDelegate((_, _) => heard++, false);
        new SceneObject("game").Add<GameApp>();
        // The master number outlives both calls, because the data is cleared in the next step of
        // the host and not in Logout itself.
        Account.Logout();
        Account.Logout();
        Assert.Equal(MasterNumber, Account.MasterNumber);

        host.Step(0.02);
        Assert.Equal((0, null, ""), (Account.MasterNumber, Account.ConnectPass, Account.LoginID));
        Assert.Empty(Account.RealmInfos);
        Assert.Null(Account.SelectedRealm);
        Assert.Null(Account.SelectedCharacter);
        Assert.Null(CharacterManager.instance.GetSelectedCharacterObjectData());

        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        Assert.Equal(0, heard);
    }

    [Fact]
    public void A_character_that_the_server_never_told_of_ends_the_session() => FreshProcess.Run(SelectUnknown);

    private static void SelectUnknown()
    {
        using var host = LogIn();
        new SceneObject("game").Add<GameApp>();
        // Number 99 is not in the realm list. The refusal ends the session by itself: nothing here
        // calls Logout, yet one step later the master number is 0.
        Assert.False(Account.SetSelectedCharacter(new() { charNo = 99 }));

        host.Step(0.02);
        Assert.Equal(0, Account.MasterNumber);
    }

    [Fact]
    public void Each_character_keeps_its_own_options() => FreshProcess.Run(KeepOptions, folder);

    private static void KeepOptions(string folder)
    {
        AppFolders.Persistent = folder;
        using var host = LogIn();
        var options = UserDataStorage.AccountLocalInfo;
        Select(12);
        Assert.Equal((true, 0, 200), (options.AllowAutoPVP, options.KillMessageIndex, options.LastLinkedLobby));

        // Written before anyone read them.
        Select(13);
        // A write that comes before any read must neither get lost nor bring along values of 12:
        // later, 13 has its 7 and still the default for AllowAutoPVP.
        options.LastPlayCharacterIndex = 7;
        Select(12);
        options.AllowAutoPVP = false;
        options.SetMovieScenePlay(1010);
        Assert.True(options.GetMovieScenePlay(1010));

        Select(13);
        Assert.Equal((true, 7), (options.AllowAutoPVP, options.LastPlayCharacterIndex));
        Assert.False(options.GetMovieScenePlay(1010));

        // Another account does not see the 7 of character 13, while the stored options of 12
        // remain. Their keys begin with the character number, false is kept as 0 and true as 1,
        // and the default of -1 would give away a missing entry.
        options.SetMasterNumber(6);
        Assert.Equal(0, options.LastPlayCharacterIndex);
        Assert.Equal((0, 1), (Preferences.Get("12_ALLOW_AUTO_PVP", -1), Preferences.Get("12_DATAKEY_MOVIE_PLAY1010", -1)));
    }

    /// <summary>
    /// The realm starts with 100 paid and 50 free, and each row sets a new total. The free part
    /// keeps up to its 50 and the paid part is the rest: 120 gives 70 + 50, and 30 gives 0 + 30. A
    /// higher total such as 200 adds to the paid part.
    /// </summary>
    [Theory]
    [InlineData(200, 150, 50)]
    [InlineData(150, 100, 50)]
    [InlineData(120, 70, 50)]
    [InlineData(50, 0, 50)]
    [InlineData(30, 0, 30)]
    public void Bought_cash_is_spent_before_what_was_given(long total, long paid, long free)
    {
        var account = new AccountInformation();
        account.SetSelectedRealm(new SC_SelectUserRealm { realm = 3, userCash = 100, userCashBonus = 50 });
        account.UpdateCurrency(new CurrencyUpdateInfo(CurrencyType.UserCash, UpdateMethodTypes.Set, total));
        Assert.Equal((paid, free), (account.SelectedRealm!.UserCashPaid, account.SelectedRealm.UserCashFree));
    }

    [Fact]
    public void Whoever_asked_for_a_currency_hears_of_all_that_changed_with_it()
    {
        var account = new AccountInformation();
        account.SetSelectedRealm(new SC_SelectUserRealm { realm = 3 });
        var heard = new List<AccountInformation.CurrencyUpdateFlag>();
        AccountInformation.OnUpdateCurrencyFunc listener = (flag, _) => heard.Add(flag);
        // Registered first, so its exception would keep the next listener from hearing the batch
        // if it got through.
        account.AddListener(AccountInformation.CurrencyUpdateFlag.Gold, (_, _) => throw new InvalidOperationException(), false);
        // The true calls the listener at once with Gold, the first entry in heard. Added twice for
        // Gold and removed once, it still hears the batch a single time; Sapphire does not change
        // and adds no call.
        account.AddListener(AccountInformation.CurrencyUpdateFlag.Gold, listener, true);
        account.AddListener(AccountInformation.CurrencyUpdateFlag.Gold, listener, false);
        account.AddListener(AccountInformation.CurrencyUpdateFlag.Sapphire, listener, false);
        account.RemoveListener(AccountInformation.CurrencyUpdateFlag.Gold, listener);

        account.UpdateCurrency(
        [
            new(CurrencyType.Gold, UpdateMethodTypes.Set, 500),
            new(CurrencyType.Opal, UpdateMethodTypes.Add, 10),
            new(CurrencyType.UserCash, UpdateMethodTypes.Add, 1),
        ]);

        // One call carries the joined flags of the batch. The change of UserCash leaves no trace
        // in them.
        const AccountInformation.CurrencyUpdateFlag Both = AccountInformation.CurrencyUpdateFlag.Gold | AccountInformation.CurrencyUpdateFlag.Opal;
        Assert.Equal([AccountInformation.CurrencyUpdateFlag.Gold, Both], heard);
        Assert.Equal((500, 10), (account.SelectedRealm!.Coin, account.SelectedRealm.Opal));
    }
}
