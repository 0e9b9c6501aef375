using System.Numerics;
using Engine;

namespace Tests.App;

public class FieldJoinTests : HostTest
{
    /// <summary>What the waiting callback answers; null when nobody waits.</summary>
    [Theory]
    [InlineData(E_RESULT.SUCCESSED, null, true)]
    [InlineData(E_RESULT.SUCCESSED, E_RESULT.SUCCESSED, false)]
    [InlineData(E_RESULT.SUCCESSED, E_RESULT.FAILED, true)]
    [InlineData(E_RESULT.FAILED, null, false)]
    [InlineData(E_RESULT.FAILED, E_RESULT.FAILED, false)]
    public void A_join_nobody_could_use_goes_to_the_rejoin_once(E_RESULT reply, E_RESULT? answer, bool rejoins)
    {
        var calls = new List<string>();
        ClientLoading.On_SC_ReJoinField_Common = (_, map) => calls.Add($"rejoin {map}");
        ClientLoading.On_SC_JoinField_Common = answer is null ? null : (result, map) =>
        {
            calls.Add($"callback {result} {map}");
            return answer.Value;
        };

        ClientLoading.Recv_SC_JoinField_Common(reply, 1001, channelFailed: false);
        ClientLoading.Recv_SC_JoinField_Common(reply, 1002, channelFailed: true);

        string[] expected = [.. answer is null ? [] : new[] { $"callback {reply} 1001" }, .. rejoins ? new[] { "rejoin 1001" } : []];
        // A reply that comes without a callback is the rejoin's, if it still waits.
        Assert.Equal(expected, calls.Take(expected.Length));
        Assert.Equal(reply == E_RESULT.SUCCESSED && !rejoins ? ["rejoin 1002"] : [], calls.Skip(expected.Length));
        Assert.Equal((reply == E_RESULT.SUCCESSED, true), (ClientLoading.IsJoinFieldSucc, ClientLoading.isHostLoadComplete));
        ClientLoading.On_SC_ReJoinField_Common = static (_, _) => { };
    }

    [Fact]
    public void A_callback_may_begin_the_next_join()
    {
        var joined = 0;
        ClientLoading.On_SC_JoinField_Common = (result, _) =>
        {
            ClientLoading.On_SC_JoinField_Common = (next, _) =>
            {
                joined++;
                return next;
            };
            return result;
        };
        ClientLoading.Recv_SC_JoinField_Common(E_RESULT.SUCCESSED, 1, false);
        ClientLoading.Recv_SC_JoinField_Common(E_RESULT.SUCCESSED, 2, false);
        Assert.Equal(1, joined);
    }

    [Fact]
    public void The_host_hears_once_that_the_scene_is_loaded()
    {
        new SceneObject("Network").Add<NetworkManager>();
        ClientLoading.Recv_SC_JoinField_Common(E_RESULT.SUCCESSED, 1, false);
        ClientLoading.Send_CS_HostLoadingComplete();
        Assert.True(PacketLock<CS_HostLoadingComplete>.IsLock);

        PacketLock<CS_HostLoadingComplete>.Unlock();
        ClientLoading.Send_CS_HostLoadingComplete();
        Assert.False(PacketLock<CS_HostLoadingComplete>.IsLock);
    }

    [Theory]
    [InlineData(SceneData.SceneType.Field, SceneManager.StageState.WaitRevival, true)]
    [InlineData(SceneData.SceneType.Field_War, SceneManager.StageState.PlayerDied, false)]
    [InlineData(SceneData.SceneType.SpecialDungeon, SceneManager.StageState.WaitRevival, false)]
    [InlineData(SceneData.SceneType.ArenaPvp, SceneManager.StageState.EndStage, false)]
    [InlineData(SceneData.SceneType.Lobby, SceneManager.StageState.PlayerDied, false)]
    public void The_dead_are_asked_two_seconds_later_where_they_can_come_back(
        SceneData.SceneType type, SceneManager.StageState then, bool isAsked)
    {
        var scenes = new SceneObject("Scenes").Add<SceneManager>();
        scenes.Assume(new SceneData { Type = type });
        scenes.m_stageState = SceneManager.StageState.PlayerDied;
        Step();
        Assert.Equal((then, isAsked), (scenes.m_stageState, scenes.HasTimer(scenes.OnGameResultPopupUI_PlayedDead)));
    }

    [Fact]
    public void The_ground_between_four_heights_is_two_triangles()
    {
        var terrain = new SceneManager.TerrainCustomData { m_left = 10, m_bottom = 20, m_heights = new float[,] { { 0, 4 }, { 2, 8 } } };
        Assert.Equal(
            [0, 1, 2, 4, 4.5f],
            new Vector2[] { new(10, 20), new(10.5f, 20), new(10, 20.5f), new(10.5f, 20.5f), new(10.75f, 20.5f) }.Select(Height));
        Assert.False(terrain.GetInterpolatedHeight(11, 20, out _));
        Assert.False(terrain.GetInterpolatedHeight(9.9f, 20, out _));

        float Height(Vector2 place) => terrain.GetInterpolatedHeight(place.X, place.Y, out var height) ? height : float.NaN;
    }
}
