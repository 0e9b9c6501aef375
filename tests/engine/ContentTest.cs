using System.Text;
using Engine;

namespace Tests;

/// <summary>A test with its own small content.</summary>
public abstract class ContentTest : HostTest
{
    protected ContentTest()
    {
        ComponentClass.Register(typeof(SceneObject).Assembly);
        ComponentClass.Register(typeof(ContentTest).Assembly);
    }

    protected static ContentFile File(string path, string text) => new(path, path, () => new MemoryStream(Encoding.UTF8.GetBytes(text)));

    protected static void Open(params ContentFile[] files) => Assets.Open(new ContentIndex(files));

    /// <summary>Steps at real speed until something that runs beside the frames is done.</summary>
    protected void Await(Operation operation) => Await(() => operation.IsDone);

    protected void Await(Func<bool> done)
    {
        for (var left = 10_000; !done(); left--)
        {
            Assert.True(left > 0, "not done after ten seconds");
            Thread.Sleep(1);
            Step();
        }
    }

    public override void Dispose()
    {
        Open();
        base.Dispose();
    }
}
