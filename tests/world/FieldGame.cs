/*
 * Starts the game's client without a server and lets a test drive it frame by frame. The
 * constructor prepares folder, components, content and tables in that order, starts the host and
 * its loop, and returns once the main scene's data is loaded. From then on time passes only
 * through Step, on which Await, Load, Click and Keep are built. LogIn hands the game's global
 * managers the messages that a server would send, with characters that Character can make.
 */
using Brask.DataTypes;
using System.Numerics;
using Engine;
using Tests.App;

namespace Tests.World;

/// <summary>The game from its main scene on, with all its content and an account, but without a server.</summary>
public sealed class FieldGame : IDisposable
{
    public const int TarskMap = 1001;

    private readonly string folder = Directory.CreateTempSubdirectory("field").FullName;
    private readonly Host host;
    private readonly WindowLoop loop;

    public FieldGame(IDisplay? screen = null)
    {
        // The temporary folder is set before anything else starts, so that what the game keeps
        // goes there and Dispose can delete it.
        AppFolders.Persistent = folder;
        Display = new ClickedDisplay(screen ?? new NoDisplay());
        ComponentClass.Register(typeof(SceneManager).Assembly);
        GameLayers.Name();
        BuiltContent.Open(folder);
        TableHelper.LoadPool(usingMultiThread: false, null);
        host = EngineHost.Start(Display);
        loop = new WindowLoop(Display, host);
        Scenes.Load("Main");
        Await(static () => SceneManager.instance is var scenes && scenes.Exists() && scenes.IsSceneDataLoaded);
        // There is nobody to log in to.
        Loaded.First<GameApp>()!.StopRoutines();
    }

    public ClickedDisplay Display { get; }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            loop.Step(1 / 30.0);
    }

    public void Await(Func<bool> done)
    {
        // Rounds are counted, not time: 20,000 sleeps of at least 1 ms make twenty seconds or
        // more, while the game's own clock moves on by 20,000 / 30, about 667 seconds. A condition
        // that already holds costs no frame.
        for (var left = 20_000; !done(); left--)
        {
            Assert.True(left > 0, "not done after twenty seconds");
            Thread.Sleep(1);
            Step();
        }
    }

    public void Load(int scene)
    {
        SceneManager.instance.LoadScene(scene);
        // The loaded flag alone could still be that of the scene being left, so the scene's number
        // is compared as well.
        Await(() => SceneManager.instance.IsSceneDataLoaded && SceneManager.instance.CurrentScene?.SceneID == scene);
        Step(5);
    }

    /// <summary>Tells the client of characters as the server does after the login.</summary>
    public static void LogIn(E_REALM realm, params InvenCharacter[] characters)
    {
        var account = UserDataStorage.AccountInfo.Value;
        account.SetRealmList(new SC_InquiryUserInfo
        {
            userInfoList = [new UserInfo { userNo = 10 + (int)realm, realm = (byte)realm }],
            representUserNo = 10 + (int)realm,
            charInfoList =
            [
                .. characters.Select((character, place) => new UserCharacterInfo
                {
                    userNo = 10 + (int)realm, charNo = character.charNo, characterIndex = character.charIndex, uiOrder = (short)(place + 1),
                    deleteReserved = character.deleteReserved,
                }),
            ],
        });
        account.SetSelectedRealm(new SC_SelectUserRealm { realm = (byte)realm, userNo = 10 + (int)realm });
        CharacterManager.instance.OnSN_InvenCharacter(new SC_InvenCharacter { invenCharList = characters });
        UIPage_CreateCharacter.VisibleRealmIndex = (int)realm;
        GameApp.LoginInfos.SelectedLoginServerName = "Dawn";
    }

    public static InvenCharacter Character(int number, E_CHARACTER_INDEX kind, string name, int level)
    {
        // Stats that are not named here stay zero. The totals below grow with the level: at level
        // 12 they are 112 * 12 = 1344 and 58 * 12 = 696.
        var stats = new float[(int)E_STATUS.END];
        (stats[0], stats[7], stats[14], stats[15]) = (112, 58, 6, 900);
        return new()
        {
            charNo = number,
            charIndex = (uint)kind,
            charNick = name,
            lv = level,
            lastFieldMapIndex = TarskMap,
            status = new StatusList { totalAttackPoint = 112 * level, totalDefencePoint = 58 * level, statArr = stats },
        };
    }

    public void Click(Vector2 pixel)
    {
        // The mouse arrives a frame before the button goes down, and press and release last two
        // frames each, so that the game sees them as separate steps.
        Display.Next.Mouse = pixel;
        Step();
        Display.Next.ButtonsDown = MouseButtons.Left;
        Step(2);
        Display.Next.ButtonsDown = 0;
        Step(2);
    }

    public void Keep(string picture)
    {
        Display.SaveScreenshot(Pictures.PathOf(picture));
        Display.IsWatched = true;
        Step();
        Display.IsWatched = false;
    }

    public void Dispose()
    {
        // The host goes first, so that it no longer uses the folder when that is deleted.
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
