/*
 * Checks when localized labels take their text from the table and when text written by code
 * survives. A test makes a label on the popup layer, changes its key or text, and toggles its
 * owner to imitate a screen that is shown again; TextOf supplies the expected words.
 */
using Engine;

namespace Tests.UI;

public class LocaleLabelTests : UITest
{
    private const int Id = (int)TextEnum.MSG_TITLE_NOTICE, OtherId = Id + 1;

    private static string TextOf(int id) => TextDataTable.instance.GetText(id);

    private T Make<T>() where T : Label =>
        new SceneObject("label", Manager.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.POPUP).Owner).Add<T>();

    private static void ShowAgain(Component label)
    {
        // Going inactive and active again makes a label do what it does on appearing; without this
        // a deferred key change stays invisible.
        label.Owner.Active = false;
        label.Owner.Active = true;
    }

    [Fact]
    public void What_code_writes_stays_until_the_label_gets_another_id()
    {
        var label = Make<LocaleText>();
        label.Text = "as written";
        ShowAgain(label);
        Assert.Equal("as written", label.Text);

        label.LocaleKey = Id;
        Assert.Equal(TextOf(Id), label.Text);
        label.Text = "by code";
        ShowAgain(label);
        Assert.Equal("by code", label.Text);

        label.SetLocaleKey(OtherId);
        // Unlike the LocaleKey setter, SetLocaleKey leaves the text alone until the label next
        // appears.
        Assert.Equal("by code", label.Text);
        ShowAgain(label);
        Assert.Equal(TextOf(OtherId), label.Text);
    }

    [Fact]
    public void Others_take_their_text_whenever_they_appear()
    {
        var label = Make<LocaleMeshLabel>();
        label.LocaleKey = Id;
        label.Text = "by code";
        ShowAgain(label);
        Assert.Equal(TextOf(Id), label.Text);

        var plain = Make<Label>();
        var localizer = plain.Owner.Add<TextLocalizer>();
        localizer.localeKey = Id;
        ShowAgain(plain);
        Assert.Equal(TextOf(Id), plain.Text);
    }

    [Fact]
    public void A_number_is_shown_again_in_its_new_format()
    {
        var label = Make<LocaleFormattedText>();
        label.Value = 12;
        Assert.Equal("12", label.Text);
        label.LocaleKey = Id;
        Assert.Equal(string.Format(TextOf(Id), 12), label.Text);
    }
}
