namespace Brask.DataTypes;

/// <summary>Why a step of the start or of a patch gave up.</summary>
public enum PatchCancelReasons
{
    None = 0,
    NetworkError = 1,
    InvalidVersion = 2,
    LoadTableError = 3,
    InvalidFileHash = 4,
    NotEnoughDiskCapacity = 5,
    UserCancel = 6,
}
