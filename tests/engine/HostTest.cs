using Engine;

namespace Tests;

/// <summary>A test with a host of its own, stepped by hand. There is one host at a time, so these run one after the other.</summary>
[Collection("Host")]
public abstract class HostTest : IDisposable
{
    protected const double Frame = 1 / 60.0;

    private readonly IDisposable listening;

    protected HostTest(params HostSystem[] systems)
    {
        listening = TestLog.Listen((level, text) => Logged.Add($"{level}: {text}"));
        Host = new Host(live: false, systems);
    }

    protected Host Host { get; }
    protected List<string> Logged { get; } = [];

    protected virtual void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Host.Step(Frame);
    }

    /// <summary>Steps until something that runs beside the frames is done.</summary>
    protected void Await(Func<bool> done)
    {
        for (var left = 10_000; !done(); left--)
        {
            Assert.True(left > 0, "not done after ten thousand frames");
            Thread.Sleep(1);
            Step();
        }
    }

    public virtual void Dispose()
    {
        Host.Dispose();
        listening.Dispose();
        GC.SuppressFinalize(this);
    }
}
