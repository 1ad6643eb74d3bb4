/*
 * Holds the tutorial's state as components on UI entities, one set for a chain and its progress,
 * another for a step. Those without a value are plain marks that count by being present. Most step
 * data has a counterpart in TutorialStepConfig, so a new setting there usually needs a component
 * here.
 */
using System.Numerics;

namespace Game.Runtime.Features.UIFeatures.TutorialFeature;

[Ui] public sealed class TutorialChainComponent : IComponent;
[Ui] public sealed class TutorialChainIdComponent : IComponent { public string value; }
/// <summary>
/// Progress is an index next to a separate step count, so the two have to stay in keeping.
/// </summary>
[Ui] public sealed class TutorialCurrentStepIndexComponent : IComponent { public int value; }
[Ui] public sealed class TutorialChainStepCountComponent : IComponent { public int value; }
[Ui] public sealed class TutorialStepAwaitComponent : IComponent;
[Ui] public sealed class TutorialChainCompletedComponent : IComponent;

[Ui] public sealed class TutorialStepComponent : IComponent;
[Ui] public sealed class TutorialStepIdComponent : IComponent { public TutorialStepId value; }
[Ui] public sealed class TutorialStepTextComponent : IComponent { public string value; }
[Ui] public sealed class TutorialStepNeedPauseComponent : IComponent;
[Ui] public sealed class TutorialStepBlockStartComponent : IComponent;
[Ui] public sealed class TutorialStepDelayBeforeShowComponent : IComponent { public float value; }
[Ui] public sealed class TutorialHandPositionOffsetComponent : IComponent { public Vector3 value; }
/// <summary>
/// The hand's flip and type carry Event, so views can listen for their changes; the hand's offset
/// does not.
/// </summary>
[Ui, Event] public sealed class TutorialHandFlipZComponent : IComponent { public bool value; }
[Ui, Event] public sealed class TutorialHandTypeComponent : IComponent { public TutorialHandType value; }
[Ui] public sealed class TutorialStepIndexComponent : IComponent { public int value; }
[Ui] public sealed class TutorialWidgetAboveHandComponent : IComponent;
[Ui] public sealed class TutorialStepGlobalIndexComponent : IComponent { public int value; }
[Ui] public sealed class TutorialStepHalfDarkMaskComponent : IComponent;
