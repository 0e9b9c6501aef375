/*
 * Gives a test content that exists only in memory: the constructor registers the component classes
 * of the engine and of the tests, and Open replaces the index of assets with the given files.
 */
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

    protected void Await(Operation operation) => Await(() => operation.IsDone);

    public override void Dispose()
    {
        // Leaves an empty index, so no later test finds these files.
        Open();
        base.Dispose();
    }
}
