/*
 * Checks the tween players alone, in a group and as a slide show. Each test builds its player from
 * markup, lets time pass with Wait and compares lengths, alpha or the events counted; the waits
 * are chosen to fall between the moments at which something should happen.
 */
using Engine;

namespace Tests.UI;

public class TweenPlayerTests : WidgetTest
{
    /// <summary>
    /// Opening takes 0.5, and closing 0.25 after a delay of 0.25, so the whole lasts 1 second.
    /// </summary>
    private const string Player = """<Node Class="TweenUI_CanvasAlpha TweenUI_Player" onOpenComplete="{0}"><open duration="0.5" /><close duration="0.25" delay="0.25" /></Node>""";

    private static string Playing(string then) => Player.Replace("{0}", then, StringComparison.Ordinal);

    /// <summary>
    /// The wait of 1.1 is just past that second, so only Close has faded to 0. None still has the
    /// full length of 1, and Idle has -1, as it does not end.
    /// </summary>
    [Theory]
    [InlineData("None", 1, 1)]
    [InlineData("Close", 1, 0)]
    [InlineData("Idle", -1, 1)]
    public void A_player_opens_and_does_what_follows(string then, float length, float alpha)
    {
        var player = Make<TweenUI_Player>(Playing(then));
        player.PlayOpen();
        Wait(1.1);
        Assert.Equal((length, alpha), (player.Length, player.Owner.Get<Group>()!.Alpha));
    }

    [Fact]
    public void A_group_plays_again_when_the_longest_is_over()
    {
        var group = Make<TweenUI_PlayerGroup>($"<Node><TweenUI_PlayerGroup />{Playing("None")}{Playing("Idle")}</Node>");
        var rounds = 0;
        // The handler sets loop anew after each round: true after the first, false after the
        // second, so the group stops at two.
        group.OnCompleteEvent.Add(() => group.loop = ++rounds < 2);
        group.Play();
        Wait(0.9);
        // At 0.9 the longest player, 1 second long, is still running. The endless one must not
        // hold the group up.
        Assert.Equal(0, rounds);
        Wait(4);
        Assert.Equal(2, rounds);
    }

    [Fact]
    public void A_slide_show_goes_round()
    {
        var list = Make<TweenUI_PlayerList>("""<Node><TweenUI_PlayerList DeleySpace="2" Images="Icon_Bag, Icon_Sword" /></Node>""");
        var opened = new List<int>();
        list.OnPlayOpenEvent.Add(opened.Add);
        // Asking for the next picture before Init opens nothing and must not fail.
        list.NextPlay();
        list.Init();
        list.Play();
        Wait(4.5);
        list.PrevPlay();
        // Pictures open at 0, 2 and 4 seconds, which goes round to 0 again; one step back from 0
        // then leads to 1, the last.
        Assert.Equal([0, 1, 0, 1], opened);
        Assert.Equal(2, list.Owner.Children.Count);
    }
}
