/*
 * Sets off by hand effects that otherwise follow from play or from a server message. Most commands
 * go straight to a manager, a controller or a packet handler. The two for the plaza first build
 * their news in MakePlazaNews, from the selected character and the news table.
 */
using Engine;

// For developers: shows what the server and the game would bring about, without waiting for it.
public sealed partial class GameApp
{
    [ExposeMethod]
    public void PlayDungeonComplete() => MovieSceneManager.instance.PlayDungeonComplete(hideActionButtons: true);

    [ExposeMethod]
    public void VigorAlarm(bool on, float delay) => VigorManager.ActivateVigorAlarm(on, delay);

    /// <summary>
    /// Builds the packet itself and hands it to Recv, so that the packet handler runs and not only
    /// the display behind it.
    /// </summary>
    [ExposeMethod]
    public void VigorChange(int point, int resetCount) =>
        PacketFlow_Vigor.Recv(new SC_CharacterVigor { vigor = (uint)point, resetCount = (uint)resetCount });

    [ExposeMethod]
    public void LevelUp()
    {
        // Without a current controller nothing is shown at all; the status page further down is
        // optional and is passed over when it is not loaded.
        if (!PlayerController.TryGetCurrent(out var controller))
            return;

        CharacterManager.instance.ShowLevelUpEffect(CharacterManager.instance.Player, UtilCode.GetRandom(9, 30), [], checkQuestEvent: true);
        if (Loaded.First<UI_PlayerStatus>() is var status && status.Exists())
            status.PlayLevelupEffect();
        controller.UpdateData(forceUpdateCooltime: false);
    }

    [ExposeMethod]
    public void InitAnimation()
    {
        if (PlayerController.TryGetCurrent(out var controller))
            controller.Owner.Get<CharacterObject>()!.Controllers.AnimationController.InitAnimation(allowLobbyAnimation: false);
    }

    [ExposeMethod]
    public void SetPlazaDummyData() => PlazaManager.instance.SetPlazaNewsList(MakePlazaNews());

    [ExposeMethod]
    public void AddPlazaDummyData()
    {
        var news = MakePlazaNews();
        // The list is empty without a selected character or rows in the table, and then there is
        // nothing to draw from.
        if (news.Length > 0)
            PlazaManager.instance.AddPlazaNews(news[UtilCode.GetRandom(0, news.Length)], FireAlarm: false);
    }

    /// <summary>One of each kind about the player: the first a second old, each other sixty times as old as the one before.</summary>
    private static PlazaNewsEntry[] MakePlazaNews()
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return [];

        // One object serves as the subject of all entries, so a change to it would show in each of
        // them.
        var subject = new PlazaSubjectChar
        {
            userNo = character.UserNumber,
            charNo = character.CharacterNumber,
            charNick = character.CharacterNick,
            charIndex = (uint)character.CharacterTableIndex,
        };
        // Counted in seconds, from which 60 to the power of the position is taken: 1, 60, 3600 and
        // so on. With 1,700,000,000 here, position 5 gives 922,400,000, and position 6 would fall
        // below zero and is held at 0.
        var now = UtilCode.DateTimeToEpoch(NetworkManager.instance.serverTime.GetCurrentTime(false, false)) / 1000;
        return
        [
            .. PlazaNewsDataTable.instance.GetList().Select((row, position) => new PlazaNewsEntry
            {
                newsIndex = row.Index,
                newsUid = row.Index,
                timestamp = (int)Math.Max(0, now - Math.Pow(60, position)),
                subjectChars = [subject],
            }),
        ];
    }
}
