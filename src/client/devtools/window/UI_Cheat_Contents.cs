/*
 * Moves the player to maps, plays cut-scenes, clears dungeons and resets what the client remembers
 * about tutorials, cut-scenes and the review. Input that is sent to the game goes on as typed,
 * while the map and cut-scene handlers parse an index first and give a notice when it is no
 * number. Some rows send nothing and only change state in the client; the channel row calls the
 * receiving handler directly with a message made here, so the client reacts as if the order had
 * arrived.
 */
using static E_CHEAT_TYPE;

/// <summary>Maps, cut-scenes, dungeons, bots, and commands to whatever the player is in.</summary>
public sealed class UI_Cheat_Contents : CheatPanel
{
    private const string InvalidInput = "올바르지 않은 입력입니다.";

    protected override IEnumerable<CheatAction> Actions =>
    [
        new("Go to map", OnClickMoveMapBtn, "index"),
        new("Play cut-scene", OnClickPlayMovieScene, "index"),
        Cheat("Buff", BUFF, "index", AsTyped),
        Cheat("Bot", PARTY_BOT_TEST, "index", AsTyped),
        Cheat("Command to the field", HOST_CMD, "skip 60", AsTyped),
        new("Clear dungeon", static _ => ClearDungeon()),
        Cheat("Reset tutorials", TUTORIAL_RESET),
        new("Tutorials on or off", static _ => SwitchTutorials()),
        new("Reset cut-scenes", static _ => UserDataStorage.AccountLocalInfo.ClearAllMovieScenePlay()),
        new("Reset review", static _ => Configuration.ReviewShowed = false),
        Cheat("Delete character in", CHARACTER_DELETE_EXPIRE_MINUTE, "minutes", AsTyped),
        new("Order to change channel", static _ => PacketFlow.Recv_SC_NotifyMoveHost(new() { result = E_RESULT.REASON_MOVE_HOST_FEW_PLAYER })),
        new("Log window", static _ => BDebugConsole.SetVisible(true)),
        new("Leave breadcrumb", static _ => LeaveBreadcrumb()),
    ];

    private static void SwitchTutorials()
    {
        TutorialManager.IsPlayTutorial = !TutorialManager.IsPlayTutorial;
        Notify(TutorialManager.IsPlayTutorial ? "Tutorials are on." : "Tutorials are off.");
    }

    private static void ClearDungeon()
    {
        // Only a scene with a row in the dungeon rules can be cleared; anywhere else the button
        // does nothing and gives no notice.
        if (SceneManager.instance.CurrentScene is not { } scene || IndunRuleDataTable.instance.GetItemFromPool(scene.SceneID) is null)
            return;

        // Set before sending, so that it already holds when an answer arrives.
        CheatManager.instance.m_DungeonClearSent = true;
        Send(DUNGEON_CLEAR, scene.SceneID);
    }

    private static void LeaveBreadcrumb()
    {
        try
        {
            // Thrown and caught on the spot because .NET fills in the stack trace only when an
            // exception is thrown.
            throw new InvalidOperationException("Cheat.LeaveBreadcrumb");
        }
        catch (InvalidOperationException exception)
        {
            CrashReporter.instance.LogException(exception);
        }
    }

    private static void OnClickMoveMapBtn(string text)
    {
        // Each test relies on the one before it: a number, then an existing scene, then a scene of
        // a permitted kind. Arena scenes pass as well as field scenes.
        if (!TryRead(text, out var map))
            Notify(InvalidInput);
        else if (SceneDataTable.instance.Get(map) is not { } scene)
            Notify("입력한 mapIndex는 존재하지 않습니다.");
        else if (!SceneManager.instance.IsFieldTypeScene(scene) && !SceneManager.instance.IsArenaScene(scene))
            Notify("필드타입의 맵만 이동이 가능합니다.");
        else
            SceneManager.instance.GoToScene(map, E_FIELD_JOIN_TYPE.REALM);
    }

    private void OnClickPlayMovieScene(string text)
    {
        if (!TryRead(text, out var index))
        {
            Notify(InvalidInput);
            return;
        }

        MovieSceneManager.instance.PlayMoveSceneDirectly(index, null);
        // Hides the whole cheat window and not just this panel, so that it does not cover the
        // cut-scene. The panel has to sit somewhere below a UI_Cheat, or this throws.
        Owner.GetAbove<UI_Cheat>()!.Owner.Active = false;
    }
}
