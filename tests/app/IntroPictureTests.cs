using Engine;

namespace Tests.App;

/// <summary>Keeps a picture of each screen of the intro.</summary>
public class IntroPictureTests
{
    private const string ManyServers = """
        {"domains":[
          {"name":"Dawn","group_name":"Twin Peaks","status":1,"tag":1},{"name":"Ember","group_name":"Twin Peaks","status":2,"tag":2},
          {"name":"Hearth","group_name":"Twin Peaks","status":3,"tag":3},{"name":"Anvil","group_name":"Twin Peaks","status":4,"tag":4},
          {"name":"Dew","group_name":"Old Wood","status":0},{"name":"Moss","group_name":"Old Wood","status":1}],
         "chars":[{"domain":"Ember","realm":1,"count":2},{"domain":"Ember","realm":2,"count":1}]}
        """;

    [Fact]
    public void The_intros_screens_are_drawn() => Walk.Run(Draw);

    private static void Draw()
    {
        using var server = new IntroServer { Servers = ManyServers };
        using var walk = Walk.AtTitle(server, name: "Intro");
        // The servers are shuffled for each player.
        walk.NotesScreens = false;
        walk.Frame = 0.1;

        walk.Await(() => Main_Intro.Used, "the intro");
        walk.StepSeconds(1);
        Keep("Splash");
        var login = walk.Await<UI_GameServerLogin>();
        walk.StepSeconds(2);
        Keep("Login");
        ChangeLanguage("한국어");
        Keep("Korean");
        ChangeLanguage("日本語");
        login.btnRecent_Click();
        Keep("Notice");
        walk.Await<UI_IntroMessageBox>().PerformClickCancel();
        login.btnChangeServer_Click();
        var reward = walk.Await<UI_ServerRecommendFixedReward_Popup>();
        Keep("ServerReward");
        reward.Close();
        walk.Await<UI_ServerListPopup>().btnRecentServer_Click();
        Keep("Servers");

        void ChangeLanguage(string name)
        {
            walk.Press(name);
            login = walk.Await<UI_GameServerLogin>(screen => screen != login);
            // A double click changes it once.
            walk.Click(Input.Mouse);
            walk.StepSeconds(2);
        }

        void Keep(string name)
        {
            walk.StepSeconds(0.5);
            walk.Keep(name);
        }
    }
}
