/*
 * Serves the start-up request for the tutorial by turning the config into entities. The request
 * lives in the meta context, but the chains and steps are made in the ui context. A step holds no
 * reference to its chain: the two are joined by the chain id, and the step's index is compared
 * with the progress kept on the chain.
 */
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.TutorialFeature;

namespace Game.Runtime.Features.MetaFeatures.TutorialFeature;

/// <summary>Makes a record of every tutorial chain, with the player's progress, and of each of its steps.</summary>
public sealed class InitializeTutorialMetaSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, MetaMatcher.RequestMetaDataTutorialInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        // Set before the check below, so start-up also goes on when the tutorial is switched off
        // and no entities are made.
        startUp.isMetaDataTutorialInitializeCompleted = true;
        var config = RootConfig.Instance.globalTutorialConfig;
        if (!config.enabled) return;
        foreach (var chain in config.chains)
        {
            CreateChain(chain);
            for (var i = 0; i < chain.steps.Length; i++) CreateStep(chain, i);
        }
    }

    void CreateChain(TutorialChainConfig config)
    {
        var progress = StorageData.TutorialData.LoadChain(config.chainId);
        var chain = contexts.ui.CreateEntity();
        chain.isTutorialChain = true;
        chain.AddTutorialChainId(config.chainId);
        chain.AddTutorialCurrentStepIndex(progress);
        chain.AddTutorialChainStepCount(config.steps.Length);
        chain.isTutorialStepAwait = true;
        // Progress is the index of the current step, counted from 0. With 4 steps, 3 means the
        // last one is still open and 4 that the chain is done; a chain without steps is done at
        // once.
        chain.isTutorialChainCompleted = progress >= config.steps.Length;
    }

    void CreateStep(TutorialChainConfig chain, int index)
    {
        var config = chain.steps[index];
        var step = contexts.ui.CreateEntity();
        step.isTutorialStep = true;
        step.AddTutorialChainId(chain.chainId);
        step.AddTutorialStepId(config.stepId);
        step.AddTutorialStepText(config.hintText);
        step.isTutorialStepNeedPause = config.pauseGame;
        step.isTutorialStepBlockStart = config.blockStart;
        step.AddTutorialStepDelayBeforeShow(config.delayBeforeShow);
        step.AddTutorialHandPositionOffset(config.handPositionOffset);
        step.AddTutorialHandFlipZ(config.handFlipZ);
        step.AddTutorialHandType(config.handType);
        // The place within its own chain, taken from the order in the config; the global index
        // below is set by hand there. Reordering the steps shifts what a saved progress points to.
        step.AddTutorialStepIndex(index);
        step.isTutorialWidgetAboveHand = config.isWidgetAboveHand;
        step.AddTutorialStepGlobalIndex(config.globalIndex);
        step.isTutorialStepHalfDarkMask = config.isHalfDarkMask;
    }
}
