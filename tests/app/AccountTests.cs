/*
 * Tests how a guest login is kept per folder, and how arguments and environment choose that
 * folder. The two login tests run static bodies in a process of their own, because they change
 * static state such as AppFolders.Persistent; the temporary folder is passed as their argument.
 * Dispose can delete it afterwards, as Run returns only once the child has ended.
 */
using Engine;

namespace Tests.App;

public sealed class AccountTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Each_profile_has_one_guest_until_he_is_deleted() => FreshProcess.Run(ComeAndGo, folder);

    [Fact]
    public void Games_that_are_started_at_once_share_a_guest_and_keep_what_each_other_sets() => FreshProcess.Run(StartSecond, folder);

    private static void StartSecond(string folder)
    {
        AppFolders.Persistent = folder;
        // Asked before the file is written, so Preferences has already been used when another
        // game's values appear on disk.
        Assert.False(Preferences.Has(LumoxAccount.SerialKey));
        File.WriteAllText(Path.Combine(folder, "preferences.json"), $$"""{"{{LumoxAccount.SerialKey}}":"1","{{LumoxAccount.TokenKey}}":"2","volume":"3"}""");

        LumoxAccount.Instance.Login(E_LOGIN_MEM_TYPE.GUEST, PlatformZelqo.instance);
        Preferences.Set("level", 4);
        // Login must take over serial 1 and token 2 from the file, and setting level must not drop
        // the volume written there.
        Assert.Equal(("1", "2"), (Preferences.Get(LumoxAccount.SerialKey, ""), Preferences.Get(LumoxAccount.TokenKey, "")));
        Assert.Equal((3, 4), (Preferences.Get("volume", 0), Preferences.Get("level", 0)));
    }

    private static void ComeAndGo(string folder)
    {
        Assets.Open(Assets.FindContentFolder());
        using var host = new Host();
        var runner = new SceneObject("Runner").Add<Camera>();
        var account = PlatformZelqo.instance;

        var first = LogIn("first");
        Assert.Equal((16, 64), (first.Serial.Length, first.Token.Length));
        var second = LogIn("second");
        Assert.NotEqual(first, second);
        Assert.Equal(first, LogIn("first"));

        Run(account.CO_Logout());
        Assert.Equal(("", E_LOGIN_MEM_TYPE.DEFAULT), (account.LumoxSN, account.MemType));
        // Logout empties the account in memory only: the same profile gets the same guest back.
        Assert.Equal(first, LogIn("first"));

        // A service that does not answer keeps nobody waiting, and leaves him logged in.
        LumoxAccount.Instance.Refuse = static _ => LumoxAccount.NoAnswer;
        Run(account.CO_Logout());
        Assert.Equal(first.Serial, account.LumoxSN);

        // Nor does a login without a user pass for one.
        LumoxAccount.Instance.Refuse = static tag => tag == LumoxRequestTypeTag.LumoxRequestTypeGetUserInfo ? 500 : 0;
        // Clearing the account and the flag makes CO_Init log in anew, so the 500 for user info is
        // met during a login.
        account.Clear();
        ZelqoStep_EnterZelqo.EnterZelqoOnce = false;
        var refused = new PlatformZelqo.InitEventArgs();
        Run(account.CO_Init(refused));
        Assert.True(refused.Cancel);
        Assert.NotEqual("", refused.Message);
        LumoxAccount.Instance.Refuse = null;

        Assert.Equal(first, LogIn("first"));
        // Unlike logout, this gives up the guest for good, so the same profile then gets another
        // one.
        Run(account.CO_UnRegister());
        Assert.NotEqual(first, LogIn("first"));

        // The service lost the login behind the game's back: the player is told, and the next start logs in again.
        Preferences.DeleteAll();
        var lost = new PlatformZelqo.InitEventArgs();
        // Called directly, since a whole login would just create a new guest and hide the loss.
        Run(account.CO_GetUserInfo(lost));
        Assert.True(lost.Cancel);
        Assert.NotEqual("", lost.Message);

        (string Serial, string Token) LogIn(string profile)
        {
            // The folder changes before CO_Init runs, so the login reads and writes the
            // preferences of that profile.
            AppFolders.Persistent = Path.Combine(folder, profile);
            account.Clear();
            ZelqoStep_EnterZelqo.EnterZelqoOnce = false;
            var result = new PlatformZelqo.InitEventArgs();
            Run(account.CO_Init(result));
            Assert.False(result.Cancel, result.Message);
            return (account.LumoxSN, account.LumoxToken);
        }

        void Run(System.Collections.IEnumerator steps)
        {
            var routine = runner.StartRoutine(steps);
            for (var frames = 0; routine.IsRunning; frames++)
            {
                // At 0.1 s a step, 100 frames are ten seconds of game time; a stuck routine fails
                // here rather than at the time limit of the process.
                Assert.True(frames < 100, "the account service does not answer");
                host.Step(0.1);
            }
        }
    }

    /// <summary>
    /// An argument beats the environment: /a wins over /b. A profile adds profiles/second to the
    /// folder, while a path as profile name, a missing name and an unknown option throw.
    /// </summary>
    [Theory]
    [InlineData("--profile second --folder /a", "", "/a/profiles/second")]
    [InlineData("--folder /a", "/b", "/a")]
    [InlineData("", "/b", "/b")]
    [InlineData("--profile ../up", "", null)]
    [InlineData("--profile", "", null)]
    [InlineData("--fast", "", null)]
    public void The_command_line_says_where_a_client_keeps_its_things(string arguments, string fromEnvironment, string? expected)
    {
        // An empty environment case is passed on as null, like a variable that is not set.
        string Folder() => ClientSettings.Read(
            arguments.Split(' ', StringSplitOptions.RemoveEmptyEntries),
            name => name == "TWIN_REALMS_FOLDER" && fromEnvironment != "" ? fromEnvironment : null).ProfileFolder.Replace('\\', '/');

        if (expected is null)
            Assert.Throws<ArgumentException>(Folder);
        else
            Assert.Equal(expected, Folder());
    }
}
