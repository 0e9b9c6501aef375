using System.Text;
using Engine;

namespace Tests.UI;

/// <summary>A test of building blocks as screens have them: from a piece of a template.</summary>
public abstract class WidgetTest : UITest
{
    private int count;

    /// <summary>Puts a template onto the canvas and finds a widget in it.</summary>
    protected T Make<T>(string template, bool active = true) where T : class
    {
        var (name, text) = ($"Sample{count++}", Encoding.UTF8.GetBytes(template));
        var file = new ContentFile($"ui/{name}.xml", name, () => new MemoryStream(text));
        Assets.Open(Assets.Content.With(file));
        Assert.DoesNotContain(Templates.Check(file), problem => !problem.IsMissing);
        var prototype = Templates.Find(name)!;
        prototype.Active = active;
        var made = prototype.Copy(Manager.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.POPUP).Owner);
        return made.GetBelow<T>(inactiveToo: true)!;
    }
}
