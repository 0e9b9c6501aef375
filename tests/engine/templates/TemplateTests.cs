/*
 * Checks how XML templates become scene objects. The small component classes at the top serve as
 * targets for fields, events, styles and texts, and the tests write templates as strings, open
 * them as content and look at the copies or at the reported problems. Styles supplies the looks
 * and the frame that the screens share. The cases cover a complete screen, clips, mistakes with
 * their exact messages, fields left out, and screen classes that have no file at all.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>
/// The order matters: the numbers 0 to 2 are the places in m_Prices, and OnClickBuy counts from
/// them.
/// </summary>
public enum Metal
{
    Copper,
    Silver,
    Gold,
}

[Record]
public sealed class TabInfo
{
    public string Title = "";
    public int Order;
    /// <summary>
    /// Being optional, it may stay empty without being reported as left out.
    /// </summary>
    [Optional] public SceneObject? Page;
}

public sealed class TestButton : Component
{
    public Signal OnClick = new();
    public string Caption = "";
}

/// <summary>Adds to a button, and has an operation that a screen has too.</summary>
[Addition]
public sealed class TestSound : Component
{
    /// <summary>
    /// Shares its name with TestScreen.Close and sits on the close button, so OnClick="Close" has
    /// to find the operation of the screen and not this one.
    /// </summary>
    public void Close() { }
}

public class TestLabel : Component
{
    /// <summary>
    /// A property, unlike the fields around it; the mark lets templates set it too.
    /// </summary>
    [Stored] public string Text { get; set; } = "";
    /// <summary>
    /// The plain TestLabel style sets 18, so a label that still has 20 was given no style.
    /// </summary>
    public float Height = 20;
    public Color Color;
}

/// <summary>
/// Stands in a field of type TestLabel, to show that a derived class fits.
/// </summary>
public sealed class TestBigLabel : TestLabel;

/// <summary>Stands beside a label and shows one of two texts.</summary>
public sealed class TestTexts : Component, IShowsTextFor<TestLabel>
{
    public int TextId;

    public bool ShowText(string id) => int.TryParse(id, out TextId) && TextId is 1 or 2;
}

[PlainTemplate]
public abstract class TestScreen : Component
{
    [Optional] public TestButton m_Close;

    /// <summary>
    /// Leaves the object in place and only makes it inactive, which is what the tests look for
    /// after a click.
    /// </summary>
    public void Close() => Owner.Active = false;
}

public sealed class TestShop : TestScreen
{
    public TestLabel m_Name;
    public TestButton m_ButtonBuy;
    public TestLabel[] m_Rows = [];
    /// <summary>
    /// The name in the brackets picks the place: m_Prices[Gold] fills index 2 and leaves 0 and 1
    /// empty.
    /// </summary>
    [KeyedBy(typeof(Metal))] public TestLabel[] m_Prices = [];
    public TabInfo m_Tab = new();
    public List<TabInfo> m_Tabs = [];
    public Metal Metal;
    public Vector2 Offset;
    public int[] Numbers = [];
    public Curve? Rise;
    public int Bought;

    /// <summary>
    /// One is added so that Copper, whose number is 0, differs from a Bought that was never set.
    /// </summary>
    public void OnClickBuy(Metal metal) => Bought = (int)metal + 1;
}

/// <summary>
/// Names the widget that surrounds the generated screen; the test recognises it by its tag "board".
/// </summary>
[PlainTemplate(Frame = "Board")]
public sealed class TestNotice : Component
{
    public TestLabel m_Text;
}

/// <summary>
/// Takes back what it would inherit from TestScreen, so without a file there is nothing to load.
/// </summary>
[PlainTemplate(false)]
public sealed class TestOverlay : TestScreen;

public class TemplateTests : ContentTest
{
    /// <summary>
    /// Names in braces are replaced by attributes of the element that uses the widget, and If
    /// leaves a node out when its attribute is not given. A style named like a class applies to
    /// that class by itself, others are asked for by name. The children of a screen end up in the
    /// node called Content. "gold/50" is gold at half opacity.
    /// </summary>
    private const string Styles = """
        <Looks>
          <Color Name="gold" Value="#FFCC00"/>
          <Style Name="TestLabel" Height="18"/>
          <Style Name="Title" Height="30" Color="gold/50"/>
          <Widget Name="TestButton">
            <TestButton Size="120 40" Caption="{Text}">
              <TestLabel Name="Label" Text="{Text}"/>
              <TestLabel Name="Badge" If="Badge" Text="{Badge} new"/>
            </TestButton>
          </Widget>
          <Widget Name="TestScreen">
            <Node At="fill">
              <TestLabel Name="Title" Text="{Title}"/>
              <TestButton Field="m_Close" OnClick="Close"><TestSound/></TestButton>
              <Node Name="Content" At="fill 10 60 10 10"/>
            </Node>
          </Widget>
        </Looks>
        """;

    private static T Copy<T>(string name) where T : Component => Templates.Find(name)!.Copy().Get<T>()!;

    [Fact]
    public void A_screen_says_its_tree_its_fields_and_its_events()
    {
        // Extra is named by the root and by a tab before its own node appears, so references must
        // be resolved after the whole tree is read. Label.Height and Price.Text reach into nodes
        // that come from a widget or from another template.
        Open(File("ui/styles.xml", Styles), File("ui/shop/TestRow.xml", """<TestLabel Text="row"><TestLabel Name="Price"/></TestLabel>"""),
            File("ui/shop/TestShop.xml", """
                <TestShop Title="Shop" Metal="Gold" Offset="1.5 -2" Numbers="1, 2, 3" Rise="0:0 1:5" m_Tab.Title="first" m_Tab.Page="Extra">
                  <TestBigLabel Field="m_Name" Text="@@home" Style="Title" At="top right 12 8" Size="200 40"/>
                  <TestButton Field="m_ButtonBuy" Text="Buy" Badge="3" OnClick="OnClickBuy(Silver)" Label.Height="25"/>
                  <TestRow Field="m_Rows[]" Price.Text="5"/>
                  <TestRow Field="m_Rows[]" Text="other" Active="false"/>
                  <TestLabel Field="m_Prices[Gold]" Text="@2"/>
                  <m_Tabs>
                    <Tab Title="a" Page="Extra"/>
                    <Tab Title="b" Order="2"/>
                  </m_Tabs>
                  <Node Name="Extra" Tag="special"/>
                </TestShop>
                """));

        var shop = Copy<TestShop>("TestShop");
        Assert.Empty(Logged);
        Assert.Equal("TestShop(Clone)", shop.Owner.Name);
        // Time 2 lies beyond the last key of Rise at 1, where the curve keeps its last value of 5.
        Assert.Equal((Metal.Gold, new Vector2(1.5f, -2), "first", 5f), (shop.Metal, shop.Offset, shop.m_Tab.Title, shop.Rise!.At(2)));
        Assert.Equal([1, 2, 3], shop.Numbers);

        Assert.Equal("Shop", shop.Owner.FindPath("Title")!.Get<TestLabel>()!.Text);
        // @@ at the start stands for a single @, so the text is shown as written and not looked
        // up.
        Assert.Equal(("@home", 30f, new Color(1, 0.8f, 0, 0.5f)), (shop.m_Name.Text, shop.m_Name.Height, shop.m_Name.Color));
        Assert.Equal("Content", shop.m_Name.Owner.Parent!.Name);
        var box = shop.m_Name.Owner.Get<Box>()!;
        // The place is that of the centre, measured from the top right corner: 12 + 200/2 = 112 to
        // the left and 8 + 40/2 = 28 down.
        Assert.Equal((Vector2.One, new Vector2(-112, -28), new Vector2(200, 40)), (box.AnchorMin, box.Place, box.ExtraSize));

        Assert.Equal(["row", "other"], shop.m_Rows.Select(row => row.Text));
        Assert.Equal(("5", false), (shop.m_Rows[0].Owner.FindPath("Price")!.Get<TestLabel>()!.Text, shop.m_Rows[1].Owner.Active));
        Assert.Equal([false, false, true], shop.m_Prices.Select(price => price.Exists()));
        Assert.Equal(2, shop.m_Prices[2].Owner.Get<TestTexts>()!.TextId);
        Assert.Equal(["a", "b"], shop.m_Tabs.Select(tab => tab.Title));
        Assert.Equal("special", shop.m_Tabs[0].Page!.Tag);
        Assert.Same(shop.m_Tab.Page, shop.m_Tabs[0].Page);

        var label = shop.m_ButtonBuy.Owner.FindPath("Label")!.Get<TestLabel>()!;
        // The 25 given by the screen wins over the 18 of the style, which in turn wins over the 20
        // of the class.
        Assert.Equal(("Buy", "Buy", 25f, 18f), (shop.m_ButtonBuy.Caption, label.Text, label.Height, shop.m_Rows[0].Height));
        Assert.Equal("3 new", shop.m_ButtonBuy.Owner.FindPath("Badge")!.Get<TestLabel>()!.Text);
        Assert.Null(shop.m_Close.Owner.FindPath("Badge"));
        shop.m_ButtonBuy.OnClick.Raise();
        // Silver is 1, and OnClickBuy adds one.
        Assert.Equal(2, shop.Bought);
        shop.m_Close.OnClick.Raise();
        Assert.False(shop.Owner.Active);
    }

    [Fact]
    public void A_clip_plays_when_its_object_appears_or_an_event_calls_it()
    {
        // The clip without a trigger starts when the object appears, the other waits until
        // Play(Hit) is called. Keys are written as time:value, in seconds.
        Open(File("ui/Star.xml", """
            <Node At="right 10 0" Size="20 20">
              <Clip X="0:-40 0.1:0" Alpha="0:0 0.2:1" />
              <Clip Trigger="Hit" Scale="0:1 0.05:2 0.1:1" />
              <TestButton Name="Button" OnClick="Star.Play(Hit)" />
            </Node>
            """));
        var around = new SceneObject("around").Add<Box>();
        var star = Templates.Find("Star")!.Copy(around.Owner);
        Assert.Equal((-10f, 0f), (star.LocalPosition.X, star.Get<Group>()!.Alpha));
        around.Width = 300;
        // Seven frames are 0.117 s: X has ended at 0.1 s while Alpha still runs to 0.2 s. The clip
        // moves the star relative to its place, so the new width counts at once: 300/2 - 10 - 20/2
        // = 130.
        Step(7);
        Assert.Equal(130f, star.LocalPosition.X);
        Assert.InRange(star.Get<Group>()!.Alpha, 0.3f, 0.9f);
        Step(7);
        Assert.Equal((1f, 1f), (star.Get<Group>()!.Alpha, star.LocalScale.X));

        star.FindPath("Button")!.Get<TestButton>()!.OnClick.Raise();
        // Three frames are 0.05 s, the peak of the Hit clip; after four more it is past its end at
        // 0.1 s.
        Step(3);
        Assert.Empty(Logged);
        Assert.Equal(2f, star.LocalScale.X, 0.01f);
        Step(4);
        Assert.Equal(1f, star.LocalScale.X);
        Assert.Empty(Logged);
    }

    /// <summary>
    /// Each case is a template and the end of its one expected message, beginning with the line,
    /// counted from 1. The last case is broken XML, where the parser's own words are passed on.
    /// </summary>
    [Theory]
    [InlineData("<TestShop>\n<TestLabl/>\n</TestShop>", "(2): there is no widget, template or component class 'TestLabl', did you mean TestLabel?")]
    [InlineData("<TestShop Offest='1 2'/>", "(1): TestShop has no field 'Offest', did you mean Offset?")]
    [InlineData("<TestShop Numbers='1, x'/>", "(1): Numbers: 'x' is no whole number")]
    [InlineData("<TestShop Metal='Gould'/>", "(1): Metal: Metal has no 'Gould', did you mean Gold?")]
    [InlineData("<TestShop m_Tab.Titel='x'/>", "(1): m_Tab.Titel: TabInfo has no field 'Titel', did you mean Title?")]
    [InlineData("<TestShop>\n\n<TestLabel Field='m_Nam'/></TestShop>", "(3): no class around has a field 'm_Nam', did you mean m_Name?")]
    [InlineData("<TestShop><TestLabel Field='m_ButtonBuy'/></TestShop>", "(1): TestShop.m_ButtonBuy: 'm_ButtonBuy' is no TestButton")]
    [InlineData("<TestShop><TestLabel Field='m_Prices[Tin]'/></TestShop>", "(1): TestShop.m_Prices[Tin]: Metal has no 'Tin'")]
    [InlineData("<TestShop m_Name='Nme'><TestLabel Name='Name'/></TestShop>", "(1): m_Name: there is no 'Nme' in this file, did you mean Name?")]
    [InlineData("<TestShop m_Name='A'><TestLabel Name='A'/><TestLabel Name='A'/></TestShop>", "(1): m_Name: 2 nodes here are named 'A'")]
    [InlineData("<TestShop m_Name='Row.xml'/>", "(1): m_Name: there is no TestLabel 'Row.xml'")]
    [InlineData("<TestShop><TestButton OnClick='OnClickBye(Gold)'/></TestShop>", "(1): OnClick: no class around has an operation 'OnClickBye', did you mean OnClickBuy?")]
    [InlineData("<TestShop><TestButton OnClick='OnClickBuy(Tin)'/></TestShop>", "(1): OnClick: 'OnClickBuy' does not take 'Tin'")]
    [InlineData("<TestShop><TestButton OnClick='OnClickBuy'/></TestShop>", "(1): OnClick: 'OnClickBuy' needs a value: OnClickBuy(…)")]
    [InlineData("<TestShop><TestLabel Style='Titel'/></TestShop>", "(1): there is no style 'Titel', did you mean Title?")]
    [InlineData("<TestShop><TestLabel Color='golden'/></TestShop>", "(1): Color: 'golden' is no Color")]
    [InlineData("<TestShop><TestLabel At='top lft'/></TestShop>", "(1): At 'top lft': 'lft' is neither a number nor one of fill, center, left, right, top, bottom")]
    [InlineData("<TestShop><TestLabel Text='@3'/></TestShop>", "(1): there is no text '@3'; an ordinary text that begins so is written '@@3'")]
    [InlineData("<TestShop><TestLabel Layer='Sky'/></TestShop>", "(1): there is no layer 'Sky'")]
    [InlineData("<TestShop>\n<TestLabel></TestShop>", "(2): The 'TestLabel' start tag on line 2 position 2 does not match the end tag of 'TestShop'. Line 2, position 14.")]
    public void A_mistake_is_told_with_file_and_line(string template, string expected)
    {
        var file = File("ui/TestShop.xml", template);
        Open(File("ui/styles.xml", Styles), file);
        // These short templates leave out required fields as well; such reports are dropped here
        // so that the one mistake remains.
        var problems = Templates.Check(file).Where(problem => !problem.IsMissing).Select(problem => problem.ToString());
        Assert.Equal([$"ui/TestShop.xml{expected}"], problems);
    }

    [Fact]
    public void A_field_that_is_left_out_is_missing_and_named()
    {
        var file = File("ui/TestShop.xml", "<TestShop>\n<TestButton Field='m_ButtonBuy'/>\n</TestShop>");
        Open(file);
        // m_Close is not named because it is optional. An array that starts empty is still
        // reported when nothing fills it, and the line is that of the element whose class has the
        // fields.
        Assert.Equal(
            ["ui/TestShop.xml(1): TestShop.m_Name (TestLabel) is left out", "ui/TestShop.xml(1): TestShop.m_Rows (TestLabel[]) is left out", "ui/TestShop.xml(1): TestShop.m_Prices (TestLabel[]) is left out"],
            Templates.Check(file).Select(problem => problem.ToString()));
        // A missing field does not keep the template from being copied, nor does copying log
        // anything.
        Assert.False(Copy<TestShop>("TestShop").m_Name.Exists());
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_screen_class_without_a_file_opens_all_the_same()
    {
        // Adds two widgets by putting them before the closing tag: PlainList, and the Board that
        // TestNotice asks for as its frame.
        Open(File("ui/styles.xml", Styles.Replace("</Looks>", "<Widget Name=\"PlainList\"><Node/></Widget><Widget Name=\"Board\"><Node Tag=\"board\"/></Widget></Looks>", StringComparison.Ordinal)));
        var shop = Assets.Load<TestScreen>("UI/Prefab/TestShop")!.Owner.Copy().Get<TestShop>()!;
        Assert.Empty(Logged);
        // The generated label shows the name of its field without the m_, which tells a tester
        // what belongs there.
        Assert.Equal("Name", shop.m_Name.Text);
        Assert.Equal((3, 3), (shop.m_Rows.Length, shop.m_Prices.Length));
        // The button was tied to OnClickBuy by the name they share. It passes Copper, so Bought
        // becomes 0 + 1.
        shop.m_ButtonBuy.OnClick.Raise();
        Assert.Equal(1, shop.Bought);
        shop.m_Close.OnClick.Raise();
        Assert.False(shop.Owner.Active);

        Assert.Equal(("board", "Text"), (Copy<TestNotice>("TestNotice").Owner.Tag, Copy<TestNotice>("TestNotice").m_Text.Text));

        // One class has switched generation off, the other never asked for it. Both give null
        // without a word in the log.
        Assert.Null(Assets.Load<TestScreen>("UI/Prefab/TestOverlay"));
        Assert.Null(Assets.Load<TestLabel>("UI/Prefab/TestLabel"));
        Assert.Empty(Logged);
    }
}
