/*
 * Starts the real server program with account files that it cannot use, hands its first line of
 * output to the client as ServerFault, and checks the message at the title. Both cases share one
 * walk and one temporary folder, which Dispose deletes.
 */
using System.Diagnostics;
using Engine;
using Server;

namespace Tests.App;

/// <summary>What a player reads when the server that comes with the game does not start.</summary>
public sealed class ServerFaultWalks : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_title_tells_why_there_is_no_server_and_what_to_do() => Walk.Run(MeetFaults, folder);

    private static void MeetFaults(string folder)
    {
        var damaged = Path.Combine(folder, "damaged.db");
        File.WriteAllText(damaged, "");

        using var walk = Walk.AtTitle("http://127.0.0.1:9/", name: "ServerFault");
        walk.Varying = [folder];
        // The first file is empty. The second path lies below that same file, which is no folder,
        // so nothing can be opened there.
        foreach (var (text, file) in new[]
        {
            (BuiltInTextEnum.SERVER_FAULT_DAMAGED_ACCOUNTS, damaged),
            (BuiltInTextEnum.SERVER_FAULT_PROTECTED_ACCOUNTS, Path.Combine(damaged, "accounts.db")),
        })
        {
            ClientSettings.Current.ServerFault = AnswerOfServer("--accounts", file);
            var box = walk.Await<UI_IntroMessageBox>();
            Assert.Equal(string.Format(text.Text(), file), box.txtMessage.Text);
            walk.Keep($"{text}");
            walk.Press(box.btnOk);
            walk.Await(() => !box.Exists());
            Assert.True(Host.Current.IsQuitting);
        }
    }

    /// <summary>The first line, which ./play hands on.</summary>
    private static string AnswerOfServer(params string[] arguments)
    {
        // The program lies beside its assembly under the same name: with exe on Windows, and
        // elsewhere with no extension, which is what null leaves.
        var program = Path.ChangeExtension(typeof(LocalServer).Assembly.Location, OperatingSystem.IsWindows() ? "exe" : null);
        // Port 0 lets the system pick a free one.
        using var server = Process.Start(new ProcessStartInfo(program, ["--port", "0", "--ends-with-input", .. arguments]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        return server.StandardOutput.ReadLine()!;
    }
}
